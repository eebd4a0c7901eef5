#pragma once
#include <string>

#include "engine/core/Clock.h"

// Days as the calendar on the player's wall has them.
struct Days {
  static engine::DateTime Today();  // its midnight
  static bool IsToday(const engine::DateTime& day);
  // Today's midnight as a Unix time, to be stored and compared. It can't be read back: in some zones there are days
  // that begin at one o'clock, and times past 2038 no longer fit.
  static int GetMidnight();
  static int GetNumber(double unixTime);  // of its date, counted since 1970
  static int CountOf(int year, int month);
  static std::string GetMonthName(int month);
  // "12/22/2026", in the order that the system's language wants.
  static std::string Write(const engine::DateTime& day);
  static std::string WriteSortable(const engine::DateTime& day);  // "2026-12-22"
};
