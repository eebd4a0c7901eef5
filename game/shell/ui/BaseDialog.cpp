#include "game/shell/ui/BaseDialog.h"

#include "game/shell/sounds/SFXMgr.h"
#include "game/shell/ui/UIMgr.h"

namespace UI_B {

engine::Ref<engine::Object> BaseDialog::OpenObject(UIDialogName name) {
  const auto object = UIMgr::S()->OpenUIDialog(name);
  if (object) SFXMgr::S()->Basic(BasicSound::OpenDialog);
  return object;
}

void BaseDialog::Close() {
  SFXMgr::S()->Basic(BasicSound::CloseDialog);
  Leave();
}

void BaseDialog::Leave() { UIMgr::S()->Close(GetObject()); }

}  // namespace UI_B
