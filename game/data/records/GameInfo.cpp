#include "game/data/records/GameInfo.h"

#include "engine/core/Clock.h"
#include "game/data/ABTestMgr.h"
#include "game/data/KeyPrefsMgr.h"
#include "game/data/events/TAData.h"
#include "game/framework/Utils.h"
#include "game/native/reports/BVSta.h"

namespace UI_B {

static constexpr const char* kGroupKey = "ab_version";

bool GameInfo::HasAbVersion() const { return !KeyPrefsMgr::GetString(kGroupKey).empty(); }

std::string GameInfo::GetAbVersion() const {
  if (!HasAbVersion()) ABTestMgr::S()->GenerateABVersionByFirebase();
  return KeyPrefsMgr::GetString(kGroupKey);
}

void GameInfo::SetAbVersion(const std::string& group) {
  if (!group.empty()) KeyPrefsMgr::SetString(kGroupKey, group, true);
}

static constexpr std::array kGroupLetters{"_A", "_B", "_C", "_D"};

static std::string Shorten(std::string group) {
  group = Utils::Replace(group, "_old", "");
  group = Utils::Replace(group, "TK9_", "");
  for (const char* letter : kGroupLetters) group = Utils::Replace(group, letter, letter + 1);
  return group;
}

// Of a player's groups: "old_1.7.50A_1.7.50B", or only the second for one who had none in a test.
static std::string MakeOldUserText(const std::string& group, const std::string& oldGroup) {
  const bool isTested = std::any_of(kGroupLetters.begin(), kGroupLetters.end(),
                                    [&](const char* letter) { return group.find(letter) != group.npos; });
  return "old_" + (isTested ? Shorten(group) + "_" : "") + Shorten(oldGroup);
}

void GameInfo::SetAbVersion_old(const std::string& group) {
  if (m_abVersion_old.Get() == group) return;
  TAData::User& users = DataMgr::S()->taData->Users;
  users.Set.old_ab_version = MakeOldUserText(GetAbVersion(), group);
  users.Upload();
  m_abVersion_old = group;
}

void GameInfo::SetAverageFps(float fps) {
  if (fps >= m_averageFps) return;
  m_averageFps = fps;
  if (fps >= m_postedLowerAverageFps || m_nMaxPostFPSTime <= 0) return;
  --m_nMaxPostFPSTime;
  m_postedLowerAverageFps = fps;
  BVSta::OnUserData(engine::ToText(std::map<std::string, float>{{"fps", fps}}));
}

static int Round(double number) { return static_cast<int>(std::lround(number)); }

int GameInfo::GetAvgFps() {
  const double seconds = engine::Clock::GameTime();
  return seconds > 0 ? Round(static_cast<double>(engine::Clock::FrameCount()) / seconds) : 0;
}
int GameInfo::GetInsFps() {
  const float duration = engine::Clock::DeltaTime();
  return duration > 0 ? Round(1 / duration) : 0;
}

}  // namespace UI_B
