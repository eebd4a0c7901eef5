#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "game/framework/settings/Stored.h"
#include "game/framework/singletons/TSingleton.h"

// The medals of the journeys: a few levels of each season bring one, and the player keeps the best of every season.
// TaskLevelEvents knows which season and level is in play.
class LevelEventsBadges : public Nubra::TSingleton<LevelEventsBadges> {
 public:
  static constexpr std::array kAwardLevel{5, 25, 45, 60, 75};  // they bring one

  // The best medal of a season.
  struct Badges {
    int year = 0;
    int order = 0;  // of the season
    int level = 0;  // 1 to 5
    bool newTag = false;
    std::string date;
  };

  // --- The levels that bring one
  static int GetAwardIndex(int level);  // -1 for any other
  // Around the current level, which is to be played next; 0 where there is none.
  static int GetLevelsPre(int currentLevel);        // below it
  static int GetLevelsLeft(int currentLevel);       // below the last one won
  static int GetLevelsRight(int currentLevel);      // that one, or the first above it
  static int GetLevelsRightLast(int currentLevel);  // above the current one

  // --- What the player has won. A season is named by its order.
  void AddBadge(int order, int awardIndex, bool isFirst);  // of this season
  static std::optional<Badges> GetPlayingEventBadge(int order);
  static std::vector<Badges> GetAllBadges(int maxOrder);  // up to this season, the newest first
  static void SetBadgesNew(const Badges& badge);          // the player has seen it
  // For developers, while the test switch without a name is on: the last medal of each season.
  static void UnlockAllBadges(int seasonCount);

  Stored<bool> isNewBadge{KeyOf("isNewBadge")};  // until the player looks at them
  Stored<bool> isNewBadgeAni{KeyOf("isNewBadgeAni")};
  Stored<int> badgeDialogCount{KeyOf("badgeDialogCount")};  // how often he did
  Stored<int> badge_num{KeyOf("badge_num")};                // seasons with a medal

 private:
  static std::string KeyOf(const std::string& name);
  static Stored<std::string> RecordOf(int order);
  static void StoreNewBadge(int order, int awardIndex);
};
