#include "game/spare/services/UIABTestMgr.h"

#include "engine/core/Log.h"
#include "game/data/S3Config.h"
#include "game/data/records/GameInfo.h"
#include "game/flow/GameMgr.h"
#include "game/framework/Utils.h"
#include "game/native/VoConst.h"

namespace UI_B {

static std::string DrawGroup() {
  std::vector<std::string> groups;
  std::vector<int> weights;
  for (const auto& [group, weight] : DataMgr::S()->s3Config->GetABVersionOriginal("[1.4.1:1]")) {
    groups.push_back(group);
    weights.push_back(weight);
  }
  return groups.empty() ? "" : groups[static_cast<std::size_t>(Utils::RandomIndex(weights))];
}

std::string UIABTestMgr::GetAbVersion() {
  if (!m_abVersion.empty()) return m_abVersion;
  GameInfo& info = *DataMgr::S()->gameInfo;
  if (info.HasAbVersion()) {
    GameMgr::SetIsGameGuideShown(true);
    GameMgr::PassGuides();
    return m_abVersion = info.GetAbVersion();
  }
  m_isFirstLaunch = true;
  m_abVersion = DrawGroup();
  engine::Log::Info("===== UIABTestMgr.set_abVersion ===== version = " + m_abVersion);
  info.SetAbVersion(m_abVersion);
  return m_abVersion;
}

bool UIABTestMgr::IsABVersionOn(int index) {
  const std::string group = S()->GetAbVersion();
  const auto parts = Utils::Split(group, '.');
  return index < std::ssize(parts) && parts.size() > 3 && parts[3] == std::to_string(index) &&
         group.starts_with(std::string(VoConst::kABTestVersion) + ".");
}

}  // namespace UI_B
