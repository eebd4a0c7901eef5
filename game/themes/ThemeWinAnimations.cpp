#include <algorithm>

#include "engine/core/Json.h"
#include "game/data/records/Player.h"
#include "game/defines/GameDefines.h"
#include "game/framework/Utils.h"
#include "game/framework/events/EventSystem.h"
#include "game/framework/events/Messages.h"
#include "game/native/services/BVGamePlugin.h"
#include "game/tasks/wins/TaskCollectWinAni.h"
#include "game/themes/Theme.h"
#include "game/themes/wins/WinAnimPackData.h"

namespace UI_B {

std::vector<Theme::WinAnimation> Theme::GetAllWinAnimations() {
  return GetAllAs<ThemeItemWinAnimation>(ItemType::WinAnimation);
}

// What each one costs: coins, or wins.
void Theme::LoadWinAnimationPrices() {
  const auto& prices = GameDefines::S()->themeWinAnimationInfo.prices;
  for (const auto& item : GetAllWinAnimations()) {
    item->price = prices.at(std::min(static_cast<std::size_t>(item->index), prices.size() - 1));
    item->unlockLevel = TaskCollectWinAni::S()->GetAniUnlockLevel(item->index);
  }
}

bool Theme::GetWinAnimationsHasNew() {
  const auto all = GetAllWinAnimations();
  const int coins = DataMgr::S()->player->coins;
  return std::any_of(all.begin(), all.end(),
                     [coins](const WinAnimation& item) { return item->IsLocked() && item->price <= coins; });
}

std::vector<Theme::WinAnimation> Theme::GetSelectedWinAnimations() {
  auto used = GetAllWinAnimations();
  std::erase_if(used, [](const WinAnimation& item) {
    return item->status != ItemStatus::Selected && item->status != ItemStatus::NewAvailable;
  });
  return used;
}

Theme::WinAnimation Theme::GetSpecifiedWinAnimation() {
  const auto all = GetAllWinAnimations();
  const int index = forcedWinAnimation;
  return index >= 0 && index < std::ssize(all) ? all[static_cast<std::size_t>(index)] : nullptr;
}

void Theme::ClearSpecifiedWinAnimation() {
  forcedWinAnimation = -1;
  Nubra::EventSystem::S()->Send(DatasChangedMessage::RefreshTheme, {ItemType::WinAnimation});
}

int Theme::GetUsingWinAni() {
  const auto all = GetAllWinAnimations();
  return static_cast<int>(std::count_if(all.begin() + 1, all.end(),
                                        [](const WinAnimation& item) { return item->status == ItemStatus::Selected; }));
}

namespace {
struct WinAnimationChange {
  std::string theme_type = "winanimation";
  int theme_id = 0;
  std::string theme_changeType = "setSelected";
  FIELDS(theme_type, theme_id, theme_changeType)
};
}  // namespace

void Theme::SetSelectedWinAnimation(const WinAnimation& item) {
  if (!item || item->IsLocked() || item->status == ItemStatus::Selected) return;
  BVGamePlugin::OnGameEvent("theme_change", engine::ToText(WinAnimationChange{.theme_id = item->index}));
  item->status = ItemStatus::Selected;
  Change(ItemType::WinAnimation);
}

void Theme::SelectAllWinAni() {
  Replace(ItemType::WinAnimation, ItemStatus::NewAvailable, ItemStatus::Selected);
  Change(ItemType::WinAnimation);
}

int Theme::CollectNewWinAnimation(bool bShowRedTag) {
  const auto item = FindLocked(ItemType::WinAnimation);
  if (!item) return -1;
  item->status = bShowRedTag ? ItemStatus::NewAvailable : ItemStatus::Normal;
  forcedWinAnimation = item->index;
  Change(ItemType::WinAnimation);
  if (!HasLockItemLeft(ItemType::WinAnimation)) SetThemeCollectStatu(ItemType::WinAnimation, true);
  ReportGain(ItemType::WinAnimation);
  return item->index;
}

std::vector<WinAnimPackData> Theme::GetWinAnimPackDatas() {
  std::vector<WinAnimPackData> packs;
  for (const auto& item : GetAllWinAnimations()) {
    if (packs.empty() || std::ssize(packs.back().themeItems) == WinAnimPackData::kItems) {
      const bool waits = !packs.empty() && (packs.back().isLocked || packs.back().bShowUnlockPrevious);
      packs.push_back({.index = static_cast<int>(packs.size()), .bShowUnlockPrevious = waits});
    }
    packs.back().themeItems.push_back(item);
    packs.back().isLocked |= item->IsLocked();
  }
  static constexpr int kNearlyFull = 7;
  if (std::ssize(packs.back().themeItems) >= kNearlyFull) {
    packs.push_back({.index = static_cast<int>(packs.size()), .bComingSoon = true});
  }
  return packs;
}

static Stored<int> MakeCollectStatu(const std::string& kind) { return {"ThemeCollectKey" + kind}; }

bool Theme::GetThemeCollectStatu(ItemType kind) { return MakeCollectStatu(GetName(kind)) == 1; }

void Theme::SetThemeCollectStatu(ItemType kind, bool needToShowToast) {
  MakeCollectStatu(GetName(kind)) = needToShowToast ? 1 : 0;
}

void Theme::OnAppUpgrade(const std::string& lastVersion) {
  static constexpr std::string_view kNewOrder = "1.7.1";
  if (Utils::ConvertVersionStringToNumber(lastVersion) >= Utils::ConvertVersionStringToNumber(kNewOrder)) return;
  const int owned = GetUnlockWinAnimationsNum();
  ClearSpecifiedWinAnimation();
  Stored<std::string>("Theme_" + GetName(ItemType::WinAnimation)) = "";
  m_items[static_cast<std::size_t>(ItemType::WinAnimation)].clear();
  while (GetUnlockWinAnimationsNum() < owned) CollectNewWinAnimation(true);
}

}  // namespace UI_B
