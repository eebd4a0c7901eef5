#include "game/tasks/push/Reminder.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "game/native/KQJni.h"
#include "game/ui/text/Loc.h"

using engine::Calendar;

void Reminder::Plan(int id, double due, const std::string& text) {
  VoPush::SetAwakenPushTime(id, due);
  KQJni::SetNotification(text, "", static_cast<int>(due - Calendar::UnixTime()), id);
}

void Reminder::Cancel(int id) {
  KQJni::CancelNotification(id);
  VoPush::CancelAwakenPush(id);
}
void Reminder::CancelAll(int firstId, int count) {
  for (int id = firstId; id < firstId + count; ++id) Cancel(id);
}

int Reminder::CountShown(int firstId, int count, BVSta_Android::NoticeType type) {
  int shown = 0;
  for (int id = firstId; id < firstId + count; ++id) shown += VoPush::CheckRetain(id, type);
  return shown;
}

double Reminder::At(int days, int hour, int minute) {
  static constexpr double kDay = 86400;
  const double today = std::floor(Calendar::LocalTime() / kDay);
  return Calendar::ToUnix((today + days) * kDay + hour * 3600 + minute * 60);
}

std::string Reminder::GetText(const std::string& key) { return VoPush::FormatPushStr(Loc::Get(key)); }

bool Reminder::IsWanted() {
  return VoPush::GetSystemPushIsOpen() && VoPush::basePushIsOpen && VoPush::commonPushIsOpen;
}
