#include "game/native/VoGameConfig.h"

#include "engine/scene/Register.h"
#include "game/native/VoAppConfig.h"

COMPONENT(VoGameConfig)

bool VoGameConfig::IsCloudBackupOn() { return VoAppConfig::GetGameFunctionSettingBool("facebook_login", true); }
bool VoGameConfig::IsCrashReportOn() { return VoAppConfig::GetGameFunctionSettingBool("CrashReportOn", true); }
int VoGameConfig::GetCrashReportLines() {
  return static_cast<int>(VoAppConfig::GetGameFunctionSettingFloat("CrashLines", 4));
}
int VoGameConfig::GetCrashReportId() {
  return static_cast<int>(VoAppConfig::GetGameFunctionSettingFloat("CrashReportId", 1000));
}
std::string VoGameConfig::GetCrashIgnores() { return VoAppConfig::GetGameFunctionSettingString("CrashIgnores", ""); }
