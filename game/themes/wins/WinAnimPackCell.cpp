#include "game/themes/wins/WinAnimPackCell.h"

#include "engine/scene/Register.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Layout.h"
#include "game/framework/events/EventSystem.h"
#include "game/framework/events/Messages.h"
#include "game/tasks/wins/TaskCollectWinAni.h"
#include "game/themes/dialog/BagBaseCell.h"
#include "game/themes/wins/CollectAniItem.h"
#include "game/ui/text/Loc.h"

COMPONENT(WinAnimPackCell)

using UI_B::UICommonMessage;

float WinAnimPackCell::GetGridHeight(const WinAnimPackData& pack) const {
  const auto rows = (pack.themeItems.size() + 2) / 3;
  return static_cast<float>(rows) * m_rtGridView->Get<engine::GridLayout>()->GetCellSize().y;
}

float WinAnimPackCell::GetCellHeight(const WinAnimPackData& pack) const {
  const float head = m_spiltContainer->GetHeight() + m_titleContainer->GetHeight();
  if (pack.bComingSoon) return head + m_rtComingSoon->GetHeight();
  return head + (pack.bShowUnlockPrevious ? m_unlockContainer->GetHeight() : 0) + GetGridHeight(pack);
}

void WinAnimPackCell::RefreshUI() {
  m_txtTitle->SetText(engine::Format(Loc::Get("Animation_packs_title"), packData.index + 1));
  m_rtComingSoon->SetActive(packData.bComingSoon);
  m_unlockContainer->SetActive(packData.bShowUnlockPrevious);
  m_rtGridView->SetActive(!packData.bComingSoon);
  m_rtGridView->SetSize({m_rtGridView->GetWidth(), GetGridHeight(packData)});
  const auto& blueprint = bAnimCell ? m_goAnimCell : m_goPrefabsCell;
  const int count = static_cast<int>(packData.themeItems.size());
  while (m_rtGridView->ChildCount() < count) blueprint->Make(m_rtGridView);
  for (int i = 0; i < m_rtGridView->ChildCount(); ++i) {
    const auto cell = m_rtGridView->GetChild(i);
    cell->SetActive(i < count);
    if (i < count) ShowItem(*cell, packData.themeItems[static_cast<std::size_t>(i)]);
  }
}

static void TellTap(const engine::Ref<UI_B::ThemeItem>& item, const engine::Ref<engine::Object>& cell) {
  engine::Values args{item->index, item->GetItemType(), false};
  args.emplace_back(cell);
  Nubra::EventSystem::S()->Send(UICommonMessage::OnClickBagItem, args);
}
static void TellOpened() { Nubra::EventSystem::S()->Send(UICommonMessage::OnClickCollectAniItem); }

void WinAnimPackCell::ShowItem(const engine::Object& cell, const engine::Ref<UI_B::ThemeItemWinAnimation>& item) const {
  if (!bAnimCell) return cell.GetBelow<UI_B::BagBaseCell>()->RefreshData(item, engine::Bind<&TellTap>());
  const int collected = TaskCollectWinAni::S()->unlockWinAnimationIndex;
  engine::Callback<> opened;
  if (item->index == collected) opened = engine::Bind<&TellOpened>();
  cell.Get<CollectAniItem>()->SetItemData(*item, item->index >= collected, std::move(opened));
}

engine::Ref<CollectAniItem> WinAnimPackCell::GetCollectAniItem(int index) const {
  return index < m_rtGridView->ChildCount() ? m_rtGridView->GetChild(index)->Get<CollectAniItem>() : nullptr;
}
