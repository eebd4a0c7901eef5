#pragma once
#include <string>

#include "engine/scene/Component.h"

// Remote switches of the whole game. Its component lies on the object "Global" as long as the game runs.
class VoGameConfig : public engine::Component {
 public:
  static inline engine::Ref<VoGameConfig> Current;

  static bool IsCloudBackupOn();
  static bool IsCrashReportOn();
  static int GetCrashReportLines();
  static int GetCrashReportId();
  static std::string GetCrashIgnores();

 protected:
  void OnCreate() override { Current = this; }
};
