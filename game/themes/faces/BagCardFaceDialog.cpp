#include "game/themes/faces/BagCardFaceDialog.h"

#include "engine/scene/Register.h"
#include "game/defines/UIDialogName.h"
#include "game/framework/lists/UGridListView.h"
#include "game/table/CardUI.h"
#include "game/themes/faces/CardFaceTableView.h"

COMPONENT(BagCardFaceDialogCell)
COMPONENT(BagCardFaceDialog)

void BagCardFaceDialogCell::ResetData(bool isUnlocked, const CardGame::CardFaceTheme& theme, int cardIndex) {
  m_goLock->SetActive(!isUnlocked);
  m_cardUI->GetObject()->SetActive(isUnlocked);
  if (isUnlocked) m_cardUI->PresentSpecifiedThemeAndInfo(&theme, &BagCardFaceCell::GetShownCard(cardIndex));
}

void BagCardFaceDialog::Show(const engine::Ref<UI_B::ThemeItemCardFace>& themeItemCardFace) {
  if (const auto dialog = Open<BagCardFaceDialog>(UI_B::UIDialogName::BagCardFaceDialog)) {
    dialog->m_themeItemCardFace = themeItemCardFace;
  }
}

void BagCardFaceDialog::OnStart() {
  m_uGridListView->SetCellRenderer(engine::Bind(this, [this](const engine::Ref<engine::Object>& cell, int index) {
    cell->Get<BagCardFaceDialogCell>()->ResetData(
        m_themeItemCardFace->unlockedDetails.at(static_cast<std::size_t>(index)),
        m_themeItemCardFace->GetCardGameTheme(), index);
  }));
  m_uGridListView->SetDataCount(UI_B::ThemeItemCardFace::kCards);
}
