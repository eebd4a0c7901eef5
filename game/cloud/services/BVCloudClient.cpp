#include "game/cloud/services/BVCloudClient.h"

#include "game/framework/events/HearOnce.h"
#include "game/native/LMPlinthMessenger.h"
#include "game/native/NativeClass.h"

using Phone = NativeClass<"com.pelmo.bruvogameshow.CloudClient">;

// From the phone's event to the one of the same name here.
template <const engine::Event<BVCloudClient::Text>& kEvent>
static void PassOn(BVCloudClient::Text res) {
  kEvent.Raise(res);
}
template <const engine::Event<BVCloudClient::Text>& kEvent>
static void Hear(LMPlinthMessenger::TextEvent& event) {
  Nubra::HearOnce(event, engine::Bind<&PassOn<kEvent>>());
}

void BVCloudClient::Init(int gameId, Text deviceid, Text secretKey, Text accountHost, Text gameDataHost) {
  Hear<eventDeviceLogin>(LMPlinthMessenger::eventOnDeviceLogin);
  Hear<eventFacebookLogin>(LMPlinthMessenger::eventOnFacebookLogin);
  Hear<eventDeleteAccount>(LMPlinthMessenger::eventOnDeleteAccount);
  Hear<eventCancelDeleteAccount>(LMPlinthMessenger::eventOnCancelDeleteAccount);
  Hear<eventDownloadPlayer>(LMPlinthMessenger::eventOnDownloadPlayer);
  Hear<eventUploadPlayer>(LMPlinthMessenger::eventOnUploadPlayer);
  Phone::Call("init", gameId, deviceid, secretKey, accountHost, gameDataHost);
}
void BVCloudClient::SetDebug(bool isDebug) { Phone::Call("setDebug", isDebug); }

void BVCloudClient::DeviceLogin() { Phone::Call("deviceLogin"); }
void BVCloudClient::FacebookLogin(Text accessToken, Text userId, bool isTokenRequest) {
  Phone::Call("facebookLogin", accessToken, userId, isTokenRequest);
}
void BVCloudClient::DeleteAccount(bool isTokenRequest) { Phone::Call("deleteAccount", isTokenRequest); }
void BVCloudClient::CancelDeleteAccount(bool isTokenRequest) { Phone::Call("cancelDeleteAccount", isTokenRequest); }
void BVCloudClient::DownloadPlayer(int bakupId, bool isTokenRequest) {
  Phone::Call("downloadPlayer", bakupId, isTokenRequest);
}
void BVCloudClient::UploadPlayer(Text userData, bool isTokenRequest) {
  Phone::Call("uploadPlayer", userData, isTokenRequest);
}
