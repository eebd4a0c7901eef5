#include "game/framework/Utils.h"

#include <charconv>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/draw/Camera.h"

using engine::Calendar;
using engine::DateTime;

glm::vec2 Utils::GetCanvasSize() {
  const auto canvas = engine::Object::FindInScenes("Canvas");
  return canvas ? canvas->GetSize() : glm::vec2(0, 0);
}

static float ScaleTo(float screen, float canvas) { return canvas > 0 ? screen / canvas : 1; }
float Utils::GetCanvasScaleX() { return ScaleTo(engine::Camera::ScreenSize().x, GetCanvasSize().x); }
float Utils::GetCanvasScaleY() { return ScaleTo(engine::Camera::ScreenSize().y, GetCanvasSize().y); }

glm::vec3 Utils::CalculateBezierPoint(float t, glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, glm::vec3 p3) {
  const float u = 1 - t;
  return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
}

double Utils::GetUnixTimestamp() { return std::floor(Calendar::UnixTime()); }
double Utils::GetLocalTimestamp() { return std::floor(Calendar::LocalTime()); }
double Utils::ConvertToUnixTimestamp(const DateTime& date) { return Calendar::ToUnix(Calendar::Join(date)); }
DateTime Utils::ConvertFromUnixTimestamp(double timestamp) { return Calendar::Split(timestamp); }
double Utils::ConvertToLocalTimestamp(const DateTime& date) { return Calendar::Join(date); }
DateTime Utils::ConvertFromLocalTimestamp(double timestamp) { return Calendar::Split(timestamp); }
bool Utils::bSameDay(double localTimestamp, double otherLocalTimestamp) {
  return std::floor(localTimestamp / 86400) == std::floor(otherLocalTimestamp / 86400);
}

int Utils::RandomIndex(const std::vector<int>& prs) {
  int sum = 0;
  for (const int weight : prs) sum += std::max(weight, 0);
  int rest = engine::Random::Range(0, sum);
  for (std::size_t i = 0; i < prs.size(); ++i) {
    rest -= std::max(prs[i], 0);
    if (rest < 0) return static_cast<int>(i);
  }
  return 0;
}

int Utils::ConvertVersionStringToNumber(std::string_view version) {
  const auto parts = Split(version, '.');
  if (parts.size() != 3) return 0;
  int number = 0;
  for (const std::string_view part : parts) {
    int value = 0;
    const char* end = part.data() + part.size();
    const auto [stop, error] = std::from_chars(part.data(), end, value);
    if (error != std::errc() || stop != end || value < 0 || value > 99999) return 0;
    number = number * 100 + value;
  }
  return number;
}

// Never to be changed: texts that players have stored are written in it.
static constexpr std::string_view kDigits = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz+/";

std::string Utils::Int30Encode(int num) {
  std::string text;
  for (unsigned rest = static_cast<unsigned>(std::max(num, 0)); rest > 0 || text.size() < 5; rest /= 64) {
    text.insert(text.begin(), kDigits[rest % 64]);
  }
  return text;
}

int Utils::Int30Decode(std::string_view str) {
  unsigned number = 0;
  for (const char c : str) {
    const auto digit = kDigits.find(c);
    number = number * 64 + (digit == std::string_view::npos ? 0u : static_cast<unsigned>(digit));
  }
  return static_cast<int>(number);
}

std::vector<std::string_view> Utils::Split(std::string_view text, char separator) {
  std::vector<std::string_view> parts;
  for (std::size_t begin = 0; begin <= text.size();) {
    const std::size_t end = std::min(text.find(separator, begin), text.size());
    parts.push_back(text.substr(begin, end - begin));
    begin = end + 1;
  }
  return parts;
}

int Utils::ParseInt(std::string_view text) {
  static constexpr std::string_view kSpaces = " \t\r\n";
  text.remove_prefix(std::min(text.find_first_not_of(kSpaces), text.size()));
  text = text.substr(0, text.find_last_not_of(kSpaces) + 1);
  if (text.empty()) return 0;
  if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
  int number = 0;
  const char* end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data(), end, number);
  if (error == std::errc() && stop == end) return number;
  engine::Log::Warning("not a whole number: " + std::string(text.substr(0, 40)));
  return 0;
}
