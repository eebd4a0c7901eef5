#pragma once
#include <string>

namespace phone {

// What the game reports of itself: a line each in the file events.log of the data folder, and nowhere else. Of a long
// history the newer part is kept. The test switch "Events" prints them, too.
void LogEvent(const std::string& line);

}  // namespace phone
