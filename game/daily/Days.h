#pragma once
#include <string>

#include "engine/core/Clock.h"

// Days as the calendar on the player's wall has them.
struct Days {
  static engine::DateTime Today();  // its midnight
  static bool IsToday(const engine::DateTime& day);
  static int CountOf(int year, int month);
  static std::string GetMonthName(int month);
  // "12/22/2026", in the order that the system's language wants.
  static std::string Write(const engine::DateTime& day);
};
