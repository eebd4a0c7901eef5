#include "game/native/billing/BVIAP.h"

#include "engine/storage/KeyStore.h"
#include "game/native/KQJni.h"
#include "game/native/LMPlinthMessenger.h"
#include "game/native/NativeClass.h"

using Shop = NativeClass<"com.bruvo.billing.PlinthIap">;
using engine::KeyStore;

static constexpr const char* kSubs = "BVIAP_kSubs";

bool BVIAP::IsIAPNoAD() { return Shop::Call<bool>("isIAPNoAD") || (delegateCheckNoAd && delegateCheckNoAd()); }
bool BVIAP::IsIAPSupported() { return Shop::Call<bool>("isIAPSupported"); }
bool BVIAP::IsSubscriptionInited() { return Shop::Call<bool>("isSubscriptionInited"); }
void BVIAP::StartPurchase(Text pid) {
  KQJni::IsPausedByApp = true;
  Shop::Call("purchase", pid);
}
void BVIAP::StartSubscription(Text pid) {
  KQJni::IsPausedByApp = true;
  Shop::Call("subscription", pid);
}
void BVIAP::Restore() {
  KQJni::IsPausedByApp = true;
  Shop::Call("restore");
}
void BVIAP::ValidateIAPIds(const std::vector<std::string>& ids) {
  std::string list;
  for (const std::string& id : ids) list += (list.empty() ? "" : "|") + id;
  Shop::Call("validate", list);
}
std::string BVIAP::GetSubscriptions() { return Shop::Call<std::string>("getSubscriptions"); }
void BVIAP::SetNoAd(Text pid, bool noad) { Shop::Call("setNoAd", pid, noad); }
void BVIAP::UpdateSubscription(Text from, Text to) { Shop::Call("updateSubscription", from, to); }
std::string BVIAP::UserManagerSubscription() { return Shop::Call<std::string>("userManagerSubscription"); }
void BVIAP::TestClearNoAd() { Shop::Call("testClearNoAd"); }

BVIAP* BVIAP::Instance() {
  static BVIAP* const instance = new BVIAP;  // never destroyed: the receiver's events know it
  return instance;
}

void BVIAP::Init() {
  if (std::exchange(m_isInited, true)) return;
  m_subs.clear();
  Add(GetSubscriptions());
  LMPlinthMessenger::eventIabSubscriptions.Add(engine::Bind<&BVIAP::OnIabSubscriptions>(this));
  LMPlinthMessenger::eventIabPurchaseFinished.Add(engine::Bind<&BVIAP::OnIabPurchaseFinished>(this));
}
void BVIAP::Init_v2(Text host, Text key) {
  NativeClass<"com.pelmo.bruvogameshow.googlepay.GooglePayRequest">::Call("init", host, key);
  Init();
}

bool BVIAP::IsSubscriptionInited2() {
  if (!s_isSubscriptionInited) s_isSubscriptionInited = IsSubscriptionInited();
  return s_isSubscriptionInited;
}
int BVIAP::hasSubScription(Text productId, double) const {
  if (m_subs.contains(productId)) return 1;
  return IsSubscriptionInited2() ? 2 : 0;
}
std::optional<BVPurchase> BVIAP::GetSubScription(Text productId) const {
  const auto at = m_subs.find(productId);
  return at == m_subs.end() ? std::nullopt : std::optional(at->second);
}

void BVIAP::Add(const std::string& subscriptions) {
  if (subscriptions.size() < 3) return;
  const engine::JsonValue list = engine::Parse(subscriptions);
  for (std::size_t i = 0; i < engine::Size(*list); ++i) {
    BVPurchase purchase;
    purchase.ParseJson(engine::Item(*list, i));
    if (!purchase.productId.empty()) m_subs[purchase.productId] = purchase;
  }
}

void BVIAP::SaveSubs() const {
  engine::JsonValue list;
  for (const auto& [id, sub] : m_subs) {
    BVPurchase stored = sub;
    stored.isAutoRenewing = false;
    engine::Copy(engine::Append(*list), *stored.ToJson());
  }
  KeyStore::Game().SetString(kSubs, m_subs.empty() ? "" : engine::Dump(*list));
  KeyStore::Game().Save();
}
void BVIAP::ReadSubs() { Add(KeyStore::Game().GetString(kSubs)); }

void BVIAP::OnIabSubscriptions(const std::optional<std::vector<BVPurchase>>& subs) {
  m_subs.clear();
  if (!subs) return;
  for (const BVPurchase& sub : *subs) m_subs[sub.productId] = sub;
}
void BVIAP::OnIabPurchaseFinished(const BVPurchase& purchase, const std::optional<std::string>& error) {
  if (!error && purchase.isSubscription) m_subs[purchase.productId] = purchase;
}
