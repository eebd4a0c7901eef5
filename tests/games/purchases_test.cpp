#include "engine/storage/Files.h"
#include "game/ads/IAPMgr.h"
#include "game/ads/shop/PendingPurchases.h"
#include "game/native/billing/BVPurchase.h"
#include "tests/engine/TempFolder.h"
#include "tests/games/GamesTest.h"

class PurchasesTest : public GamesTest {
 protected:
  PurchasesTest() {
    engine::Files::Open(m_folder.Path());
    IAPMgr::ResetInstance();
    phone::NativeCalls::StartRecording();
  }
  ~PurchasesTest() override {
    phone::NativeCalls::StopRecording();
    engine::Files::Close();
  }

  static void Answer(const std::string& product, const std::optional<std::string>& error = {}) {
    BVPurchase purchase;
    purchase.productId = product;
    LMPlinthMessenger::eventIabPurchaseFinished.Raise(purchase, error);
  }
  static std::vector<IAPData> ReadNoted() { return ReadPurchases(engine::Files::Read("iap.dat").value()); }

  const TempFolder m_folder;
};

TEST_F(PurchasesTest, DeliverWhatWasPaidForAlsoInAnotherRun) {
  const auto all = IAPMgr::GetAllIapDatas();
  ASSERT_EQ(all.size(), 5u);
  const IAPData& coins = all[0];
  const IAPData& bundle = all[4];
  for (int i = 0; i < 4; ++i) IAPMgr::S()->StartPurchase(coins);
  for (int i = 0; i < 2; ++i) IAPMgr::S()->StartPurchase(bundle);
  EXPECT_EQ(ReadNoted(), (std::vector{bundle, coins, coins, coins}));
  int asked = 0;
  for (const auto& call : phone::NativeCalls::StopRecording()) asked += call.method == "purchase";
  EXPECT_EQ(asked, 6);

  IAPMgr::ResetInstance();
  Answer(coins.iapId(), "failed");
  Answer("unknown");
  EXPECT_EQ(GetCoins(), 0);
  Answer(coins.iapId());
  EXPECT_EQ(GetCoins(), coins.coinNum);
  Answer(bundle.iapId());
  EXPECT_EQ(GetCoins(), coins.coinNum + bundle.coinNum);
  EXPECT_EQ(ReadNoted(), (std::vector{coins, coins}));

  engine::Files::Delete("iap.dat");
  IAPMgr::ResetInstance();
  Answer(all[1].iapId());
  EXPECT_EQ(GetCoins(), coins.coinNum + bundle.coinNum + all[1].coinNum) << "paid for, though nothing is noted";
}

TEST_F(PurchasesTest, TakeNoDamagedList) {
  const std::string whole = WritePurchases(IAPMgr::GetAllIapDatas());
  EXPECT_EQ(ReadPurchases(whole), IAPMgr::GetAllIapDatas());
  for (std::size_t length = 0; length < whole.size(); ++length) {
    EXPECT_THROW(ReadPurchases(whole.substr(0, length)), engine::Error) << length;
  }
  // Whatever a byte becomes, it is read or refused.
  for (std::size_t at = 0; at < whole.size(); ++at) {
    std::string damaged = whole;
    damaged[at] = static_cast<char>(damaged[at] ^ 0xff);
    try {
      ReadPurchases(damaged);
    } catch (const engine::Error&) {
    }
  }
  engine::Files::Replace("iap.dat", "no list");
  IAPMgr::ResetInstance()->StartPurchase(IAPMgr::GetAllIapDatas()[0]);
  EXPECT_EQ(ReadNoted().size(), 1u);
}

TEST_F(PurchasesTest, TellThePricesOfTheShop) {
  IAPMgr& shop = *IAPMgr::S();
  EXPECT_EQ(shop.GetIAPPriceOfProductId("coins_small", "$0.99"), "$0.99");
  LMPlinthMessenger::eventIabValidateFinished.Raise(R"({"coins_small": "0,89 €"})");
  LMPlinthMessenger::eventIabValidateFinished.Raise("{}");
  EXPECT_EQ(shop.GetIAPPriceOfProductId("coins_small", "$0.99"), "0,89 €");
  EXPECT_EQ(shop.GetIAPPriceOfProductId("coins_large", "$9.99"), "$9.99");
}
