#pragma once
#include <string>
#include <vector>

#include "engine/core/Json.h"
#include "game/framework/singletons/TSingleton.h"

// Gives each player the group of an A/B test, once: one of two by chance while the table "ABTestConfig" has a test for
// him, otherwise the game's version.
class ABTestMgr : public Nubra::TSingleton<ABTestMgr> {
 public:
  using Names = std::vector<std::string>;

  bool isFirstLaunch = false;     // a group was asked for in this run
  std::string selectedABVersion;  // by a tester

  bool IsABTestOn() const { return !GetConfigs().empty(); }
  Names GetAllABVersion() const;  // for testers: "Random", then all groups

  void GenerateABVersionByFirebase();
  // Nothing when there is a group already.
  void SetABVersion(const std::string& version);
  // No more waiting for one.
  void CancelGetGroup();

  // Players who were there before a test are a group of their own, drawn when they come with a new version.
  void OnAppUpgrade();
  bool IsVersionOn_A_Old() const;
  bool IsVersionOn_B_Old() const;
  bool IsVersionOn_Old() const { return IsVersionOn_A_Old() || IsVersionOn_B_Old(); }

  bool ABVersionIsOn(const Names& names) const;
  bool ABVersionIsOn_Old(const Names& names) const;
  // How levels, win animations and the themes dialog are now for all.
  static bool IsTest1452B() { return true; }

 private:
  struct Config {
    std::string key;
    Names versions;  // of its groups
  };

  // The tests for this version of the game, this country and this moment.
  static std::vector<Config> GetConfigs();
  static void OnAssignABVersion(bool bNewPlayer);
};
