#include "game/native/VoInit.h"

#include "engine/scene/Register.h"
#include "game/native/KQJni.h"
#include "game/native/Platform.h"
#include "game/native/VoConst.h"
#include "game/native/VoGameConfig.h"
#include "game/native/reports/BVSta.h"

COMPONENT(VoInit)

void VoInit::OnCreate() {
  if (!Platform::isInited) {
    Platform::Init(VoConst::kAppId);
    KQJni::CacheStartInterstitial();
    BVSta::Start(VoConst::kAppId);
  }
  if (engine::Object::FindInScenes("/Global")) return;
  const auto global = m_globalTemplate ? engine::Object::Copy(m_globalTemplate) : engine::Object::Make("Global");
  global->SetName("Global");
  global->KeepForever();
  global->SetActive(true);
  global->Add<VoGameConfig>();
}
