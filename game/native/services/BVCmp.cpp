#include "game/native/services/BVCmp.h"

#include "game/framework/Utils.h"
#include "game/native/NativeClass.h"

using Privacy = NativeClass<"com.bruvo.privacy.PrivacyManager">;

void BVCmp::InitCMP(engine::Callback<int> eventOnCmpLoadResult, engine::Callback<bool> eventOnShowCMP) {
  myEventOnCmpLoadResult = std::move(eventOnCmpLoadResult);
  myEventOnShowCMP = std::move(eventOnShowCMP);
  if (IsCMPLoadSuccess()) myEventOnCmpLoadResult(0);
}
bool BVCmp::IsCMPLoadSuccess() { return Privacy::Call<bool>("isCMPLoadSuccess"); }
void BVCmp::ShowCMP() { Privacy::Call("showCMP"); }

void BVCmp::OnCmpLoadResultCallback(const std::string& message) {
  if (myEventOnCmpLoadResult) myEventOnCmpLoadResult(Utils::ReadInt(message).value());
}
void BVCmp::OnShowCMPCallback(const std::string& message) {
  if (message == "1" || message == "0") myEventOnShowCMP(message == "1");
}
