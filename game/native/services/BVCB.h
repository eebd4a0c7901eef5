#pragma once
#include <vector>

#include "engine/core/Event.h"
#include "game/native/services/BVCBItemMoreGame.h"

// The house's adverts for its own games, and the list of these.
class BVCB {
 public:
  using Text = const std::string&;

  static bool HasInterstitial();
  static void ShowInterstitial(Text token);
  static void CacheInterstitial();
  static void CacheBanner();

  static void CacheMoreGames();
  static bool HasMoreGames(bool cached);
  static std::vector<BVCBItemMoreGame> GetMoreGames();  // empty when there is no list that can be read
  static void ShowMoreGames(Text token);
  // A game of the list was shown to the player, or tapped.
  static void OnMoreGameItemDidPresent(const BVCBItemMoreGame& item);
  static void OnMoreGameItemDidClick(const BVCBItemMoreGame& item);
  static void OnItemDidClick(const BVCBItemMoreGame& item);  // opens it

  // How many there are, and how many of them have their picture.
  static inline engine::Event<long long, long long> eventReadyMore;
  static void OnMoreReadyMessage(Text message);
};
