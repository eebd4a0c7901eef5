#pragma once
#include <string>

#include "game/framework/singletons/TSingleton.h"

// Gives each player the group of an A/B test, once: one of two by chance while the table "ABTestConfig" has a test for
// him, otherwise the game's version.
class ABTestMgr : public Nubra::TSingleton<ABTestMgr> {
 public:
  bool isFirstLaunch = false;  // a group was asked for in this run

  // Whether there is a test for this version of the game, this country and this moment.
  static bool IsABTestOn();

  void GenerateABVersionByFirebase();
  // Nothing when there is a group already.
  void SetABVersion(const std::string& version);
  // No more waiting for one.
  void CancelGetGroup();

  // Players who were there before a test are a group of their own, drawn when they come with a new version.
  void OnAppUpgrade();

 private:
  static void OnAssignABVersion(bool bNewPlayer);
};
