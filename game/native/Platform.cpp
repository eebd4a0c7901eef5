#include "game/native/Platform.h"

#include "engine/core/Log.h"
#include "engine/scene/Object.h"
#include "game/native/KQJni.h"
#include "game/native/LMPlinthMessenger.h"
#include "game/native/billing/BVIAP.h"

static engine::Ref<LMPlinthMessenger> s_messenger;

engine::Ref<LMPlinthMessenger> Platform::PlinthMessenger() {
  if (s_messenger || LMPlinthMessenger::applicationIsQuitting) return s_messenger;
  auto object = engine::Object::FindInScenes("PlinthMessenger");
  if (!object) {
    object = engine::Object::Make("PlinthMessenger");
    object->KeepForever();
  }
  s_messenger = object->GetOrAdd<LMPlinthMessenger>();  // never a second one: each message would come twice
  return s_messenger;
}

void Platform::Init(const std::string&) {
  if (isInited) return;
  isInited = true;
  if (!PlinthMessenger()) engine::Log::Error("PlinthMessenger Init Failed!");
  BVIAP::Instance()->Init();
}

bool Platform::IsNoADs() { return KQJni::IsIAPNoAD(); }
