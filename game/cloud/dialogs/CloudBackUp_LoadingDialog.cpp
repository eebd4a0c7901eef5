#include "game/cloud/dialogs/CloudBackUp_LoadingDialog.h"

#include "engine/scene/Register.h"
#include "game/defines/UIDialogName.h"
#include "game/ui/UIMgr.h"

namespace UI_B {

COMPONENT(CloudBackUp_LoadingDialog)

void CloudBackUp_LoadingDialog::Show() { UIMgr::S()->OpenUIDialog(UIDialogName::CloudBackUp_LoadingDialog); }

}  // namespace UI_B
