#pragma once
#include <string>

#include "engine/scene/Component.h"

// Remote switches of the whole game. Its component lies on the object "Global" as long as the game runs.
class VoGameConfig : public engine::Component {
 public:
  static engine::Ref<VoGameConfig> Current() { return s_current; }

  static bool IsCloudBackupOn();
  static bool IsCrashReportOn();
  static int GetCrashReportLines();
  static int GetCrashReportId();
  static std::string GetCrashIgnores();

 protected:
  void OnCreate() override { s_current = this; }

 private:
  static inline engine::Ref<VoGameConfig> s_current;
};
