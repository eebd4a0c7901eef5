#include "game/dialogs/settings/ChangeNameDialog.h"

#include "engine/core/Utf8.h"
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

// Whole characters only: one that takes two units of 16 bits counts as both.
static std::string CutToWidth(const std::string& text, int limit) {
  std::string kept;
  int width = 0;
  for (std::size_t at = 0; at < text.size();) {
    const char32_t character = engine::NextCharacter(text, at);
    width += character <= 0xFF ? 1 : character <= 0xFFFF ? 2 : 4;
    if (width > limit) break;
    engine::AppendCharacter(kept, character);
  }
  return kept;
}

void ChangeNameDialog::OnValueChanged(const std::string& text) {
  const std::string cut = CutToWidth(text, m_limit);
  if (m_inputFieldName->GetText() != cut) m_inputFieldName->SetTextQuietly(cut);
  m_buttonOK->SetInteractable(!Utils::Trim(cut).empty());
}

void ChangeNameDialog::OK() {
  const std::string name(Utils::Trim(m_inputFieldName->GetText()));
  if (!name.empty()) DataMgr::S()->player->name = name;
  Close();
}

}  // namespace UI_B
