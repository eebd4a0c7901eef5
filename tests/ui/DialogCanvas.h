#pragma once
#include "engine/scene/Object.h"
#include "engine/ui/Canvas.h"
#include "game/defines/GameDefines.h"
#include "game/ui/UIMgr.h"

// Dialogs open on this canvas from now on; none is open yet.
inline engine::Ref<engine::Object> MakeDialogCanvas() {
  GameDefines::Load();
  UI_B::UIMgr& ui = *UI_B::UIMgr::ResetInstance();
  ui.Reset();
  const auto canvas = engine::Object::Make("Canvas", engine::Object::Make("Game"));
  ui.uiCanvas = canvas->Add<engine::Canvas>();
  return canvas;
}
