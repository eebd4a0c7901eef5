#pragma once
#include "engine/core/Event.h"
#include "game/cloud/backup/CloudBackupTypes.h"
#include "game/cloud/backup/CloudReply.h"
#include "game/cloud/services/BVFacebook.h"
#include "game/framework/timers/TimerHelper.h"

namespace CloudBackup::Runtime {

// Opens the account that belongs to the player's profile on the phone.
class SocialHelperFacebook : public engine::Target {
 public:
  using LoginCallBack = engine::Callback<EnumCloudBackupErrorCode, const CloudReply&>;

  // Asks the player who he is, then the cloud for his account. Calls back once with the cloud's answer.
  void Login(LoginCallBack loginCallBack);
  void Logout() { BVFacebook::Logout(); }

 private:
  void OnLogin(const BVFacebook::Token& token);
  void OnCloudLogin(const std::string& reply);
  void Finish(EnumCloudBackupErrorCode code, const CloudReply& reply = {});

  LoginCallBack m_accountLoginCallBack;
  Nubra::TimerHelper m_limit;
};

}  // namespace CloudBackup::Runtime
