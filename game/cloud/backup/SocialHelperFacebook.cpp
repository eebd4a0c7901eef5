#include "game/cloud/backup/SocialHelperFacebook.h"

#include "game/cloud/services/BVCloudClient.h"

namespace CloudBackup::Runtime {

using Code = EnumCloudBackupErrorCode;

static constexpr float kLongestWait = 30;  // the game stands still while the player is asked

void SocialHelperFacebook::Login(LoginCallBack loginCallBack) {
  if (!BVFacebook::ISFacebookSupported()) return loginCallBack(Code::UnsupportedSDK, {});
  m_accountLoginCallBack = std::move(loginCallBack);
  m_limit.Clear();
  m_limit.Add(
      Nubra::Timer::S()->Post2Scale(engine::Bind(this, [this](int) { Finish(Code::SystemError); }), kLongestWait));
  BVFacebook::eventLogin.Remove(engine::Bind<&SocialHelperFacebook::OnLogin>(this));
  BVFacebook::eventLogin.Add(engine::Bind<&SocialHelperFacebook::OnLogin>(this));
  BVFacebook::Login();
}

void SocialHelperFacebook::OnLogin(const BVFacebook::Token& token) {
  BVFacebook::eventLogin.Remove(engine::Bind<&SocialHelperFacebook::OnLogin>(this));
  // Who cancels may still be logged in from before.
  const BVFacebook::Token held(BVFacebook::GetToken());
  if (!token.isValid() && !held.isValid()) return Finish(Code::InvalidToken);
  BVCloudClient::eventFacebookLogin.Remove(engine::Bind<&SocialHelperFacebook::OnCloudLogin>(this));
  BVCloudClient::eventFacebookLogin.Add(engine::Bind<&SocialHelperFacebook::OnCloudLogin>(this));
  BVCloudClient::FacebookLogin(held.token, held.userId, false);
}

void SocialHelperFacebook::OnCloudLogin(const std::string& text) {
  const CloudReply reply(text);
  Finish(reply.isSuccess ? Code::None : Code::SystemError, reply);
}

void SocialHelperFacebook::Finish(Code code, const CloudReply& reply) {
  BVFacebook::eventLogin.Remove(engine::Bind<&SocialHelperFacebook::OnLogin>(this));
  BVCloudClient::eventFacebookLogin.Remove(engine::Bind<&SocialHelperFacebook::OnCloudLogin>(this));
  m_limit.Clear();
  const LoginCallBack loginCallBack = std::exchange(m_accountLoginCallBack, nullptr);
  loginCallBack(code, reply);
}

}  // namespace CloudBackup::Runtime
