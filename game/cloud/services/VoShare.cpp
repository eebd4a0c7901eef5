#include "game/cloud/services/VoShare.h"

#include "engine/app/Desktop.h"
#include "engine/text/Format.h"
#include "engine/web/OpenLink.h"
#include "game/data/DataMgr.h"
#include "game/data/records/Player.h"
#include "game/native/KQJni.h"
#include "game/native/VoConst.h"
#include "game/native/services/BVPlinthShare.h"
#include "game/shell/text/Loc.h"

void VoShare::Share2Messenger() {
  KQJni::IsPausedByApp = true;
  BVPlinthShare::ShareViaOS(Loc::Get("ShareMessageContent"), VoConst::kFacebookURL, "");
}

void VoShare::Feedback2Mail(const std::string& otherInfo) {
  const std::string subject =
      engine::Format(Loc::Get("Email Title"), KQJni::GetBundleDisplayName(), KQJni::GetAppVersion());
  std::string body = Loc::Get("Email Body");
  if (!otherInfo.empty()) body += "\n" + otherInfo;
  body += engine::Format("\n\n{0}\n {1}", UI_B::DataMgr::S()->player->AccountId.Get(), engine::Desktop::GetSystem());
  KQJni::IsPausedByApp = true;
  KQJni::OpenMail(VoConst::kMailFeedback + ("?subject=" + engine::EscapeForLink(subject)) +
                  "&body=" + engine::EscapeForLink(body));
}
