#include "game/cloud/services/BVFacebook.h"

#include "game/data/JsonHelper.h"
#include "game/framework/events/HearOnce.h"
#include "game/native/KQJni.h"
#include "game/native/LMPlinthMessenger.h"
#include "game/native/NativeClass.h"

using Phone = NativeClass<"com.quillon.bruvo.template.PlinthFB">;

BVFacebook::Token::Token(const std::string& json) {
  const engine::JsonValue data = JsonHelper::ToObject(json);
  userId = JsonHelper::GetString(*data, "userID");
  token = JsonHelper::GetString(*data, "tokenString");
}

bool BVFacebook::ISFacebookSupported() { return Phone::Call<bool>("ISFacebookSupported"); }
bool BVFacebook::IsLogin() { return Phone::Call<bool>("isLogin"); }
std::string BVFacebook::GetToken() { return Phone::Call<std::string>("getToken"); }

void BVFacebook::Login(const std::string& permissions) {
  Nubra::HearOnce(LMPlinthMessenger::eventPlatformLogin, engine::Bind<&BVFacebook::OnLogin>());
  KQJni::IsPausedByApp = true;
  Phone::Call("login", permissions);
}
void BVFacebook::OnLogin(const std::string& message) {
  LMPlinthMessenger::eventPlatformLogin.Remove(engine::Bind<&BVFacebook::OnLogin>());
  eventLogin.Raise(Token(message));
}

void BVFacebook::Logout() { Phone::Call("logout"); }
void BVFacebook::LogEvent(const std::string& eventId, const std::string& paramsJson) {
  Phone::Call("logEvent", eventId, paramsJson);
}
