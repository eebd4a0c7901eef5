#include "game/native/HapticMgr.h"

#include "game/native/KQJni.h"

bool HapticMgr::IsSupported() {
  if (!m_isSupported) m_isSupported = KQJni::IsHapticFeedBackSupported();
  return *m_isSupported;
}

void HapticMgr::Occurre(HapticType type) {
  if (m_isActive && IsSupported() && optionEnable) KQJni::HapticFeedBackOccurre(static_cast<int>(type));
}
