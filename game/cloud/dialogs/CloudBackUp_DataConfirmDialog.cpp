#include "game/cloud/dialogs/CloudBackUp_DataConfirmDialog.h"

#include "engine/scene/Register.h"
#include "engine/ui/Text.h"
#include "game/data/events/TAEvents.h"
#include "game/defines/UIDialogName.h"
#include "game/ui/UIMgr.h"
#include "game/ui/text/Loc.h"

namespace UI_B {

COMPONENT(CloudBackUp_DataConfirmDialog)

void CloudBackUp_DataConfirmDialog::Show(bool showCloud, const Progress& progress,
                                         engine::Callback<bool> chooseCloudCallBack) {
  const auto dialog = Open<CloudBackUp_DataConfirmDialog>(UIDialogName::CloudBackUp_DataConfirmDialog);
  if (!dialog) return;
  dialog->m_showCloud = showCloud;
  dialog->m_progress = progress;
  dialog->chooseCallback = std::move(chooseCloudCallBack);
}

void CloudBackUp_DataConfirmDialog::OnStart() {
  m_textTitle->SetText(Loc::Get(m_showCloud ? "Cloud" : "Local"));
  m_goCloud->SetActive(m_showCloud);
  m_goLocal->SetActive(!m_showCloud);
  m_cell->SetData(m_progress);
}

void CloudBackUp_DataConfirmDialog::Confirm() {
  Close();
  UIMgr::S()->CloseUIDialog(UIDialogName::CloudBackUp_DataChooseDialog);
  TAData::Event::Send(TAData::Event::account_progress_choose{m_showCloud ? "cloud" : "local"});
  chooseCallback(m_showCloud);
}

}  // namespace UI_B
