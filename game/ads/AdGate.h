#pragma once
#include <map>
#include <string>

#include "game/ads/AdConfig.h"

// Decides whether an advert may show at a place, and of which kind. Asking is free; what it remembers of shown adverts
// and of games without any ends with the run.
class AdGate {
 public:
  const AdConfig adConfig;

  static int GetCurrentLevel();    // wins and one
  static int GetTotalPlayCount();  // finished games

  AdType GetBannerType(int nADID) const;
  AdType GetBBannerType(int nADID) const;
  AdType GetInterstitialADType(int nADID);
  AdType GetCrossPromotionADType(int nADID) const;  // for other games of the house
  // An interstitial can take the place of a video.
  AdType GetVideoADType(int nADID);

  // The same as a yes or no. A no for want of adverts is reported if asked to.
  bool AskForABanner(int nADID, bool recordNoFill = false);
  bool AskForABBanner(int nADID, bool recordNoFill = false);
  bool AskForAnInterstitial(int nADID, bool recordNoFill = false);
  bool AskForAVideo(int nADID, bool recordNoFill = false);
  bool AskForAnCrossPromotion(int nADID) const;
  // Whether a game can be offered that an interstitial pays for: there is one, or the place wants none and all is free.
  bool IsPaidFor(int nADID);

  // Whether a button beside the cards has something to offer: the wheel, the break for coins, one of them.
  bool IsPositionActive_ButtonSpin();
  bool IsPositionActive_ButtonWatchVideo();
  bool IsPositionActive_Game() { return IsPositionActive_ButtonSpin() || IsPositionActive_ButtonWatchVideo(); }

  // Seconds until the place may show one again, 0 or less when it may.
  int GetCoolDownTime(int nADID) const;
  AdGrade GetVideoADGrade(int nADID);
  // Which cell of its fill policy serves a place now, from "1"; "nil" without any.
  std::string GetUsingADPolicyIndexInTest(int nADID) const;
  std::string GetUsingFullADPolicyIndexInTest(int nADID) const;

 protected:
  // Games without an advert, by fill policy.
  struct NoFill {
    int lastDeal = 0;
    int deals = 0;  // further ones after the first
  };
  using NoFills = std::map<std::string, NoFill>;

  void StampCoolDown(int nADID);

  NoFills m_videoNoFills;
  NoFills m_interNoFills;

 private:
  bool IsOpen(int nADID) const;
  bool IsCoolingDown(int nADID) const;
  static NoFill CountNoFill(const NoFills& noFills, const AdFillPolicy& policy);
  static std::size_t GetCellIndex(const AdFillPolicy& policy, int noFillDeals);
  // The first kind of the cell in use that is ready; none is noted as a game without any.
  template <class F>
  AdType Choose(int nADID, NoFills& noFills, F&& isReady);
  std::string GetCellText(int nADID, const NoFills& noFills) const;

  // By cool-down policy: when it showed the last advert.
  std::map<std::string, double> m_lastAppearTimes;
  std::map<std::string, int> m_lastAppearDeals;
};
