#pragma once
#include <map>
#include <optional>
#include <vector>

#include "engine/core/Ref.h"
#include "game/native/billing/BVPurchase.h"

// The phone's shop. What is started here is answered by the receiver's events for purchases.
class BVIAP : public engine::Target {
 public:
  using Text = const std::string&;

  static bool IsIAPNoAD();  // adverts were bought off, says the shop or delegateCheckNoAd
  static inline bool (*delegateCheckNoAd)() = nullptr;
  static bool IsIAPSupported();
  static bool IsSubscriptionInited();
  static void StartPurchase(Text pid);
  static void StartSubscription(Text pid);
  static void Restore();
  static void ValidateIAPIds(const std::vector<std::string>& ids);  // asks for their prices
  static std::string GetSubscriptions();
  // From now on the product counts as buying adverts off, or no longer.
  static void SetNoAd(Text pid, bool noad);
  static void UpdateSubscription(Text from, Text to);
  static std::string UserManagerSubscription();
  static void TestClearNoAd();

  // --- The player's subscriptions
  static BVIAP* Instance();
  void Init();  // once
  void Init_v2(Text host, Text key);
  static bool IsSubscriptionInited2();  // once true, it stays so
  // 1 when he has it, 2 when not, 0 when that isn't known yet.
  int hasSubScription(Text productId, double nowUtcSecs) const;
  std::optional<BVPurchase> GetSubScription(Text productId) const;
  void SaveSubs() const;
  void ReadSubs();

 private:
  BVIAP() = default;
  void Add(const std::string& subscriptions);
  void OnIabSubscriptions(const std::optional<std::vector<BVPurchase>>& subs);
  void OnIabPurchaseFinished(const BVPurchase& purchase, const std::optional<std::string>& error);

  static inline bool s_isSubscriptionInited = false;
  bool m_isInited = false;
  std::map<std::string, BVPurchase> m_subs;
};
