#pragma once
#include <string>

#include "game/framework/singletons/TSingleton.h"

namespace UI_B {

// Another way to a test group: drawn by weights that are set from outside.
class UIABTestMgr : public Nubra::TSingleton<UIABTestMgr> {
 public:
  // The player's, drawn when he has none. Who has one knows the game, and needs none of its first guides.
  std::string GetAbVersion();
  // Whether the group is "1.7.50." with this number.
  static bool IsABVersionOn(int index);
  static bool isFirstLaunch() { return S()->m_isFirstLaunch; }  // the group was drawn in this run

 private:
  std::string m_abVersion;
  bool m_isFirstLaunch = false;
};

}  // namespace UI_B
