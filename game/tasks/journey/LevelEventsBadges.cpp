#include "game/tasks/journey/LevelEventsBadges.h"

#include <algorithm>

#include "game/data/Days.h"
#include "game/flow/TasksMgr.h"
#include "game/framework/Utils.h"
#include "game/native/KQJni.h"

std::string LevelEventsBadges::KeyOf(const std::string& name) {
  return TasksMgr::GetSettingRealKey(TaskID::LevelEvents, name, false);
}

// --- The levels that bring one

int LevelEventsBadges::GetAwardIndex(int level) {
  const auto award = std::find(kAwardLevel.begin(), kAwardLevel.end(), level);
  return award == kAwardLevel.end() ? -1 : static_cast<int>(award - kAwardLevel.begin());
}

static int GetLastAwardBelow(int level) {
  int last = 0;
  for (const int award : LevelEventsBadges::kAwardLevel) {
    if (award < level) last = award;
  }
  return last;
}
static int GetFirstAwardFrom(int level) {
  for (const int award : LevelEventsBadges::kAwardLevel) {
    if (award >= level) return award;
  }
  return 0;
}
int LevelEventsBadges::GetLevelsPre(int currentLevel) { return GetLastAwardBelow(currentLevel); }
int LevelEventsBadges::GetLevelsLeft(int currentLevel) { return GetLastAwardBelow(currentLevel - 1); }
int LevelEventsBadges::GetLevelsRight(int currentLevel) { return GetFirstAwardFrom(currentLevel - 1); }
int LevelEventsBadges::GetLevelsRightLast(int currentLevel) { return GetFirstAwardFrom(currentLevel + 1); }

// --- What the player has won

// Stored as its day, the index of the medal, and whether it is new: "1797897600_0_1".
Stored<std::string> LevelEventsBadges::RecordOf(int order) { return {KeyOf("Badges_" + std::to_string(order))}; }

void LevelEventsBadges::StoreNewBadge(int order, int awardIndex) {
  const int today = static_cast<int>(Utils::ConvertToLocalTimestamp(Days::Today()));
  RecordOf(order) = std::to_string(today) + "_" + std::to_string(awardIndex) + "_1";
}

void LevelEventsBadges::AddBadge(int order, int awardIndex, bool isFirst) {
  isNewBadge = true;
  isNewBadgeAni = true;
  StoreNewBadge(order, awardIndex);
  if (isFirst) ++badge_num;
}

std::optional<LevelEventsBadges::Badges> LevelEventsBadges::GetPlayingEventBadge(int order) {
  const std::string text = RecordOf(order).Get();
  const auto parts = Utils::Split(text, '_');
  if (parts.size() != 3) return std::nullopt;
  const auto day = Utils::ReadInt(parts[0]);
  const auto award = Utils::ReadInt(parts[1]);
  const auto isNew = Utils::ReadInt(parts[2]);
  if (!day || !isNew || !award || *award < 0 || *award >= std::ssize(kAwardLevel)) return std::nullopt;
  const engine::DateTime date = Utils::ConvertFromLocalTimestamp(*day);
  return Badges{date.year, order, *award + 1, *isNew == 1, Days::Write(date)};
}
std::vector<LevelEventsBadges::Badges> LevelEventsBadges::GetAllBadges(int maxOrder) {
  std::vector<Badges> badges;
  for (int order = maxOrder; order > 0; --order) {
    if (const auto badge = GetPlayingEventBadge(order)) badges.push_back(*badge);
  }
  return badges;
}

void LevelEventsBadges::SetBadgesNew(const Badges& badge) {
  if (!GetPlayingEventBadge(badge.order)) return;
  std::string text = RecordOf(badge.order).Get();
  text.replace(text.rfind('_'), std::string::npos, "_0");
  RecordOf(badge.order) = text;
}

void LevelEventsBadges::UnlockAllBadges(int seasonCount) {
  if (!KQJni::IsTesting()) return;
  for (int order = seasonCount; order > 0; --order) StoreNewBadge(order, kAwardLevel.size() - 1);
}
