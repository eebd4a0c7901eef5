#include "game/analytics/HapticMgr.h"

#include "game/framework/settings/SettingMgr.h"

using CloudBackup::Runtime::SettingMgr;

static constexpr const char* kOptionEnable = "HapticMgrEnable";

HapticMgr::HapticMgr() : m_optionEnable(SettingMgr::Instance()->GetInt(kOptionEnable, 1) == 1) {}

void HapticMgr::SetOptionEnable(bool value) {
  m_optionEnable = value;
  SettingMgr::Instance()->SetInt(kOptionEnable, value, true);
}

bool HapticMgr::IsSupported() { return false; }

void HapticMgr::Occurre(HapticType) {}
