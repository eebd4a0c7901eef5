#pragma once
#include <string>
#include <string_view>

namespace phone {

// Switches by which developers turn on the game's test tools. The game asks for them by name, and the empty name is one
// too. All are off unless the program was started with --switch NAME, or the file switches.json in the data folder
// lists them: ["Debug", "Fps"].
//
// The phone has some of its own: "Adverts" shows cards where adverts would stand, "VideoFails" lets no short break
// begin, "Consent" asks for consent, and "Events" prints what the game reports.
class TestSwitches {
 public:
  static void TurnOn(std::string name);
  static void Read(std::string_view json);  // the file's text; throws JsonError
  static void TurnAllOff();
  static bool IsOn(std::string_view name);
};

}  // namespace phone
