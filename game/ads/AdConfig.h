#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/ads/AdTypes.h"

// How long a place rests after an advert. Places with the same policy rest together.
struct AdCoolDownPolicy {
  enum class Type { None, Times, Deals };  // seconds, or finished games
  std::string cdName;
  Type cdType = Type::None;
  int cdValue = 0;
};

// Which adverts may serve a place: the first cell's, and after so many games without any those of the next one.
struct AdFillPolicyCell {
  struct Ad {
    AdType type{};
    int grades = 0;
  };
  std::vector<Ad> sortedAds;            // the best first
  std::map<AdType, int> adRequireNums;  // so many must be ready
};
struct AdFillPolicy {
  std::string policyName;
  std::vector<AdFillPolicyCell> sortedAdPolicieCells;
  std::vector<int> policyIntervals;  // between the cells
};

// The rules for each place of adverts, by its number: those of the tables "datas/ad", unless a remote setting says
// otherwise, which is asked each time. A place that no table knows is off.
class AdConfig {
 public:
  using FillPolicyPtr = std::shared_ptr<const AdFillPolicy>;

  bool GetAdSwitchConfig(int nAdId) const;
  int GetAdOpenLevelConfig(int nAdId) const;          // the first level at which it may show
  float GetAdDelay(int nAdId) const;                  // in seconds
  int GetAdRequireNums(int nAdId) const;              // so many must be ready
  std::int64_t GetAdPlatformFilter(int nAdId) const;  // a set of BVAd::Platform; -1 is any
  AdCoolDownPolicy GetAdCoolDownPolicy(int nAdId) const;
  FillPolicyPtr GetAdFillPolicy(int nAdId) const;  // none: nothing ever shows

  // "[v:1,i:1:2]-3-[v:7]": two cells with three games between them. Each advert has its kind, its grades, and perhaps
  // how many must be ready. None for anything else.
  FillPolicyPtr ParseStrToAdFillPolicy(std::string_view policyStr, const std::string& policyName = {}) const;
  static std::string GetFillPolicyS3Key(const std::string& adShortType, const std::string& adName,
                                        const std::string& countryCode);

  // How adverts in the game's own look are drawn, for the phone.
  static std::optional<std::string> GetNativeThemeById(int themeId);
  static int GetOneDayMaxVideoCount();
  static int GetFullAltVideoSleepTime();

  void ReadDefaultAdConfig() const;  // once; every question does it

 private:
  struct Position {
    std::string adShortType;
    std::string adName;
    std::optional<bool> isOn;
    bool supportNoAd = false;  // off for players who bought adverts off
    int openLevel = 0;
    float delay = 0;
    int requireNums = 1;
    std::int64_t platform = -1;
    std::string cdPolicy;

    // Of a remote setting, by its first letters.
    std::string GetKey(const char* kind) const { return kind + adShortType + "_" + adName; }
  };
  struct Tables {
    std::map<int, Position> positions;
    std::map<std::string, AdType, std::less<>> kinds;  // by their letters in fill policies
    std::map<std::string, AdCoolDownPolicy, std::less<>> coolDownPolicies;
    std::map<std::string, FillPolicyPtr, std::less<>> fillPolicies;
    std::map<std::string, std::string, std::less<>> fillPolicyNames;  // by GetFillPolicyS3Key
  };

  const Position& Find(int nAdId) const;
  FillPolicyPtr GetFillPolicyByName(const std::string& policyName) const;

  mutable Tables m_tables;
  mutable bool m_isRead = false;
};
