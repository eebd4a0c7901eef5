#include "game/tasks/wins/FirstGainAniDialog.h"

#include "engine/scene/Register.h"
#include "game/defines/UIDialogName.h"
#include "game/themes/dialog/BagDialog.h"

COMPONENT(FirstGainAniDialog)

void FirstGainAniDialog::Show(engine::Callback<> finishCallBack) {
  const auto dialog = Open<FirstGainAniDialog>(UI_B::UIDialogName::FirstGainAniDialog);
  if (!dialog) return finishCallBack();
  dialog->m_finishCallBack = std::move(finishCallBack);
}

void FirstGainAniDialog::Close() {
  BaseDialog::Close();
  std::exchange(m_finishCallBack, nullptr)();
}

// The themes dialog opens with the win animations, and calls back when it closes.
void FirstGainAniDialog::Themes() {
  Leave();
  UI_B::BagDialog::Show(UI_B::BagDialog::eBagType::HOME, std::exchange(m_finishCallBack, nullptr));
}
