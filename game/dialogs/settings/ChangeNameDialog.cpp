#include "game/dialogs/settings/ChangeNameDialog.h"

#include "engine/scene/Register.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "game/data/DataMgr.h"
#include "game/data/records/Player.h"
#include "game/framework/Utils.h"

namespace UI_B {

COMPONENT(ChangeNameDialog)

void ChangeNameDialog::Show() { Open<ChangeNameDialog>(UIDialogName::NameDialog); }

void ChangeNameDialog::OnStart() {
  m_inputFieldName->Changed().Add(engine::Bind<&ChangeNameDialog::OnValueChanged>(this));
  OnValueChanged(DataMgr::S()->player->name);
}

void ChangeNameDialog::OnValueChanged(const std::string& text) {
  const std::string cut = Utils::CutToWidth(text, m_inputFieldName->GetLimit());
  if (m_inputFieldName->GetText() != cut) m_inputFieldName->SetTextQuietly(cut);
  m_buttonOK->SetInteractable(!Utils::Trim(cut).empty());
}

void ChangeNameDialog::OK() {
  const std::string name(Utils::Trim(m_inputFieldName->GetText()));
  if (!name.empty()) DataMgr::S()->player->name = name;
  Close();
}

}  // namespace UI_B
