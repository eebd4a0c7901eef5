#pragma once
#include <string>

#include "game/tasks/push/VoPush.h"

// A notification that the phone shows at a time, and the note of it by which a return counts as its doing.
struct Reminder {
  // Replaces an earlier one of that number. The times are Unix ones.
  static void Plan(int id, double due, const std::string& text);
  static void Cancel(int id);
  static void CancelAll(int firstId, int count);
  // How many of them have come since this was last asked.
  static int CountShown(int firstId, int count, BVSta_Android::NoticeType type);

  // What the clock on the wall will show so many days from today.
  static double At(int days, int hour, int minute);
  static std::string GetText(const std::string& key);
  // Whether the player wants the ordinary ones.
  static bool IsWanted();
};
