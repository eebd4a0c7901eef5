#pragma once
#include <glm/vec2.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Json.h"
#include "engine/core/Log.h"

namespace engine {

class Object;

// Components that have something to tell when a script asks for the state add it as members of the record.
struct StateTeller {
  virtual ~StateTeller() = default;
  virtual void TellState(Json& into) = 0;
};

// Plays a script as a player would, through the pointer and the keys: a command a line, "#" begins a remark. Positions
// are pixels of the pictures that it takes, from the upper left corner; names lead to active objects, by name or path;
// of buttons that share a name, to one that can be touched.
// --help lists the commands.
//
// "until NAME OTHERS…" taps away what comes, the first of the others that is there, until the one can be touched.
class Driver : public Target {
 public:
  explicit Driver(std::string_view script);  // throws Error for what isn't a command
  ~Driver() override;

  // Once before each frame. False when the script has ended: by itself, or because something went wrong.
  bool Step();
  // The command that is being carried out.
  std::string GetCommand() const;
  // Where a touch reaches an object: its middle, or where that is covered the next free place above, since a card in a
  // pile is seen by its upper edge.
  static glm::vec2 PlaceOf(const Object& object);
  static bool CanTouch(const Object& object);
  // 1 when a command failed or the game threw an exception.
  int GetExitCode() const { return m_failed ? 1 : 0; }

 private:
  struct Command {
    int line = 0;
    std::string name;
    std::vector<std::string> words;  // after the name
    std::string rest;                // the same as it was written
  };

  // The first of a name, or a button of the same name where only that can be touched. None when there is neither.
  static Ref<Object> Find(const std::string& name);
  static glm::vec2 PlaceOf(const std::string& name);
  void Run(const Command& command);
  void TapAway();
  void Touch(glm::vec2 from, glm::vec2 to, float seconds);
  void GoOnTouching();
  void TellState(const std::string& file) const;
  void NoteError(const std::string& text, const std::string& stack, Severity level);

  std::vector<Command> m_commands;
  std::size_t m_next = 0;
  double m_until = 0;                   // real time before which nothing happens
  std::string m_awaited;                // or the name of what has to come before that
  std::vector<std::string> m_inTheWay;  // what may be tapped until then
  bool m_away = false;
  bool m_touching = false;
  glm::vec2 m_from{0, 0};
  glm::vec2 m_to{0, 0};
  double m_touchedAt = 0;
  float m_touchSeconds = 0;
  bool m_quit = false;
  bool m_failed = false;
};

}  // namespace engine
