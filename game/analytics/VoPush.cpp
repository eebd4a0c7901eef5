#include "game/analytics/VoPush.h"

#include <charconv>

#include "engine/text/Language.h"
#include "game/analytics/services/BVSta.h"
#include "game/framework/Utils.h"
#include "game/framework/settings/SettingMgr.h"

using CloudBackup::Runtime::SettingMgr;

// How long after a reminder a return still counts as its doing.
static constexpr double kAwakenSeconds = 3600;

// What is stored of each reminder, beside its time.
enum { kPlanned, kEnded };

static std::string StatusKey(int pushId) { return "VoPush_AwakenStatus" + std::to_string(pushId); }
static std::string TimeKey(int pushId) { return "VoPush_AwakenTime" + std::to_string(pushId); }

void VoPush::DoNotificationAuthorization() {}
void VoPush::RefreshNotification() {}

bool VoPush::GetSettingBool(const std::string& key, bool defaultValue) {
  return SettingMgr::Instance()->GetInt("VoPush_" + key, defaultValue) == 1;
}
void VoPush::SetSettingBool(const std::string& key, bool value) {
  SettingMgr::Instance()->SetInt("VoPush_" + key, value, true);
}

void VoPush::SetAwakenPushTime(int pushId, double pushTimeUnix) {
  SettingMgr::Instance()->SetInt(StatusKey(pushId), kPlanned, true);
  SettingMgr::Instance()->SetString(TimeKey(pushId), std::to_string(static_cast<std::int64_t>(pushTimeUnix)), true);
}

void VoPush::CancelAwakenPush(int pushId) { SettingMgr::Instance()->SetInt(StatusKey(pushId), kEnded, true); }

bool VoPush::CheckRetain(int pushId, BVSta::NoticeType type, double nowUnix) {
  if (nowUnix < 1) nowUnix = Utils::GetUnixTimestamp();
  if (SettingMgr::Instance()->GetInt(StatusKey(pushId), kPlanned) != kPlanned) return false;
  const std::string text = SettingMgr::Instance()->GetString(TimeKey(pushId));
  double time = 0;
  if (std::from_chars(text.data(), text.data() + text.size(), time).ec != std::errc() || nowUnix <= time) return false;
  CancelAwakenPush(pushId);
  BVSta::ClientPushAwoke(type, time, nowUnix < time + kAwakenSeconds ? nowUnix : 0);
  return true;
}

std::string VoPush::FormatPushStr(std::string oldStr) {
  static constexpr std::string_view kPlace = "#BundleName#";
  const std::string name = engine::Language::Get("BundleDisplayName");
  for (std::size_t at = 0; (at = oldStr.find(kPlace, at)) != std::string::npos; at += name.size()) {
    oldStr.replace(at, kPlace.size(), name);
  }
  return oldStr;
}
