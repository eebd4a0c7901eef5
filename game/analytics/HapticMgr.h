#pragma once
#include "game/framework/singletons/TSingleton.h"

enum class HapticType;

// Short vibrations while a deal is played, where the phone has them and the player wants them.
class HapticMgr : public Nubra::TSingleton<HapticMgr> {
 public:
  HapticMgr();

  bool IsSupported();
  bool GetOptionEnable() const { return m_optionEnable; }
  void SetOptionEnable(bool value);  // remembered
  void Active(bool b) { m_isActive = b; }
  void Occurre(HapticType type);

 private:
  bool m_isActive = false;
  std::optional<bool> m_isSupported;  // none until the phone was asked
  bool m_optionEnable;
};
