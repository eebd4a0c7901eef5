#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
struct DateTime;
}

// Small things that many parts of the game need.
class Utils {
 public:
  // --- The object named "Canvas": its size, 0 without one, and how many pixels of the screen one of its units takes.
  static glm::vec2 GetCanvasSize();
  static float GetCanvasScaleX();
  static float GetCanvasScaleY();

  // A point of the curve that begins at p0 towards p1 and ends at p3 coming from p2.
  static glm::vec3 CalculateBezierPoint(float t, glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, glm::vec3 p3);

  // --- Times are whole seconds since 1970: Unix ones in UTC, local ones as the clock on the wall shows them, so that
  // days change at the player's midnight. Dates are local, but for what comes from a Unix time.
  static double GetUnixTimestamp();
  static double GetLocalTimestamp();
  static double ConvertToUnixTimestamp(const engine::DateTime& date);
  static engine::DateTime ConvertFromUnixTimestamp(double timestamp);
  static double ConvertToLocalTimestamp(const engine::DateTime& date);
  static engine::DateTime ConvertFromLocalTimestamp(double timestamp);
  static bool bSameDay(double localTimestamp, double otherLocalTimestamp);

  // --- Chance: a position, as often as its weight says. 0 when there is no weight at all.
  static int RandomIndex(const std::vector<int>& prs);

  // --- Texts
  // "1.7.50" is 10750; 0 for anything but three numbers.
  static int ConvertVersionStringToNumber(std::string_view version);
  // A number of up to 30 bits as five characters. Stored by the player's records.
  static std::string Int30Encode(int num);
  static int Int30Decode(std::string_view str);
  // An empty text has one empty part. The parts lie in the given text.
  static std::vector<std::string_view> Split(std::string_view text, char separator);
  // With spaces around it. 0 for an empty text, and with a warning for anything else that is no number.
  static int ParseInt(std::string_view text);

  // --- Lists: -1 when it isn't there.
  template <class T>
  static int ArrayIndexOf(const std::vector<T>& array, const T& element) {
    for (std::size_t i = 0; i < array.size(); ++i) {
      if (array[i] == element) return static_cast<int>(i);
    }
    return -1;
  }
};
