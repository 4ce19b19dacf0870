// Purchases for money: a player who pays gets the goods once, whatever happens in between.
#include "engine/base/Content.h"
#include "engine/scene/World.h"
#include "engine/store/Preferences.h"
#include "game/core/AuthoringTool.h"
#include "game/economy/InAppBackend.h"
#include "game/economy/SpecialOfferManager.h"
#include "game/sdk/Sdk.h"
#include "tests/game/economy/EconomyTest.h"
#include "tests/game/sdk/TestPublisher.h"
#include "tests/support/PassFrame.h"
#include "tests/support/SmallDisk.h"

namespace {

using QvMatch3::BoosterType;
using Product = OffersDB::ProductDefinition;
using Line = OffersDB::OfferConfig;

Line Coins(int count) {
  return {.usePrice = true, .price = {.cost = count}};
}

// Records the events that it receives. Can run a function at a purchase.
struct Buyer : Component, InAppBackend::Listener {
  static inline std::string heard;
  std::function<void()> then;

  void OnInitialized(const InAppBackend::InitializeArguments& setup) override {
    heard += setup.isSuccess ? "ready " : "closed ";
  }
  void OnPurchase(const InAppBackend::PurchaseEventArguments& purchase) override {
    heard += Concat(object().name, purchase.isSuccess ? " got " : " lacks ", purchase.productId, " ");
    if (then) then();
  }
};

class Purchase : public EconomyTest {
 protected:
  std::shared_ptr<TestPublisher> publisher;
  bool isLate = false;   // the game starts before its publisher
  bool isEarly = false;  // the publisher starts before the scene, as on a phone

  void StartAgain() override {
    EconomyTest::StartAgain();
    RegisterScene();
    Orvane::Utils::RegisterSdk();
    auto* offers = Assets::Add("OffersDB", std::make_unique<OffersDB>());
    offers->products = {
        {.offer = {.config = {Coins(100), Coins(7)}}, .productID = "coins", .activeInShop = true},
        {.offer = {.name = "Bundle",
                   .config = {Coins(30),
                              {.useBoosterType = true, .boosterType = BoosterType::DiscoBooster, .count = 2},
                              {.useBoosterType = true, .boosterType = BoosterType::SeekingMissle, .count = 1},
                              {.unlimitedLifeTM = 24}}},
         .productID = "special1",
         .activeInShop = true},
        {.offer = {.name = "Pack", .config = {Coins(5)}},
         .productID = "pack",
         .giftPack = Product::GiftPack::Coins},
        {.productID = "unsold"}};
    if (!isLate) Join();
    if (isEarly) InAppBackend::instance();
    Content::AddFile("scenes/Test.json",
                     R"({"objects": [{"name": "Publisher", "Orvane.Utils.SdkProxyController": {}}]})");
    ASSERT_TRUE(World::LoadNow("Test"));
    Buyer::heard.clear();
    InAppBackend::LetThank(
        [](const Product& product) { Buyer::heard += "thanks for " + product.productID + " "; });
  }

  void Join() {
    publisher = TestPublisher::Join();
    publisher->payPoints = {{.id = 1, .code = "coins", .localizedPriceString = "$1"},
                            {.id = 2, .code = "special1", .localizedPriceString = "$2"},
                            {.id = 3, .code = "pack"}};
  }

  void Wait(double seconds = 0.5) {
    for (double end = clock.seconds + seconds; clock.seconds < end;) PassFrame(clock, 0.02);
  }

  // Afterwards prices are known, and payments of the last run are settled.
  void Begin() {
    InAppBackend::instance();
    Wait();
  }

  static Buyer& Add(const std::string& name) {
    auto* buyer = World::Create(name)->Add<Buyer>();
    InAppBackend::AddListener(buyer);
    return *buyer;
  }
  std::string Buy(const std::string& product) {
    InAppBackend::PurchaseItem(product);
    Wait();
    return std::exchange(Buyer::heard, "");
  }
  // What the publisher was asked about money.
  std::string Asked() const {
    std::string all;
    for (auto& question : publisher->asked) {
      if (question != "HideSplash") all += Concat(question, "; ");
    }
    return all;
  }
  static int64_t CoinsOwned() { return Player().walletManager().CurrencyCount(CurrencyType::coins); }
  static size_t Purchases() { return Player().GetPurchases().size(); }

  // Writes what the bridge to the publisher writes before it asks, and when the answer arrives.
  static void LeaveOpenPayment(int payId, const std::string& productId) {
    Preferences::SetInt("payId", payId);
    Preferences::SetText("productId", productId);
    Preferences::Save();
  }
  static void EndPayment() {
    Preferences::Delete("payId");
    Preferences::Save();
  }
};

TEST_F(Purchase, WhatWasPaidIsCreditedBeforeAnybodyHearsOfIt) {
  Begin();
  int64_t coins = CoinsOwned(), coinsThen = 0;
  auto& buyer = Add("Ann");
  buyer.then = [&] { coinsThen = CoinsOwned(); };
  EXPECT_EQ(Buy("coins"), "Ann got coins thanks for coins ");
  EXPECT_EQ(coinsThen, coins + 207) << "the first line of the first pack counts twice";
  EXPECT_EQ(Asked(), "Pay 1   0; ");

  Buy("coins");
  EXPECT_EQ(CoinsOwned(), coins + 207 + 107);
  ASSERT_EQ(Purchases(), 2u);
  EXPECT_EQ(Player().GetPurchases()[0]->productId, "coins");
  EXPECT_FALSE(Player().GetPurchases()[0]->receipt);
}

TEST_F(Purchase, OneCanFollowTheOtherAtOnce) {
  Begin();
  Add("Ann");
  for (int i = 0; i < 4; ++i) {
    InAppBackend::PurchaseItem("coins");
    while (Buyer::heard.empty()) Wait(0.02);
    EXPECT_EQ(std::exchange(Buyer::heard, ""), "Ann got coins thanks for coins ");
  }
}

TEST_F(Purchase, ABundleCreditsEachOfItsLinesAndLeavesTheDoubledPack) {
  int64_t coins = CoinsOwned();
  Buy("special1");
  EXPECT_EQ(CoinsOwned(), coins + 30);
  EXPECT_EQ(Inventory().OwnedCount(BoosterType::DiscoBooster), 2);
  EXPECT_EQ(Inventory().OwnedCount(BoosterType::SeekingMissle), 1);
  EXPECT_EQ(Energy().limitedEnergyTimespanLeft() / Ticks::perHour, 23);
  EXPECT_TRUE(OffersDB::IsFirstPackDoubled());
}

TEST_F(Purchase, UnlimitedLivesThatArePaidForAddToWhatIsLeft) {
  auto& lives = OffersDB::instance()->products[1].offer.config[3].unlimitedLifeTM;
  auto hoursLeft = [] {
    return static_cast<double>(Energy().limitedEnergyTimespanLeft()) / static_cast<double>(Ticks::perHour);
  };
  lives = 24;
  Buy("special1");
  PassHours(4);
  lives = 1;
  Buy("special1");
  EXPECT_NEAR(hoursLeft(), 24 - 4 + 1, 0.01);
}

TEST_F(Purchase, WhatIsNotBoughtIsHeardOfToo) {
  Begin();
  Add("Ann");
  EXPECT_EQ(Buy("nothing"), "Ann lacks nothing ");
  EXPECT_EQ(Buy("unsold"), "Ann lacks unsold ");
  for (const char* answer : {"failure", "cancel"}) {
    publisher->payment = answer;
    EXPECT_EQ(Buy("coins"), "Ann lacks coins ");
  }
  EXPECT_EQ(Asked(), "Pay 1   0; Pay 1   0; ");
  EXPECT_EQ(Purchases(), 0u);
}

// Either there is room for all that a payment has to save, even if the disk fills up meanwhile, or the
// payment isn't started.
TEST_F(Purchase, AFullDiskCostsNoMoney) {
  const std::string folder = Files::PathOf("");
  const std::string said = SmallDisk::Try(folder, 400, [&] {
    StartAgain();
    Begin();
    Add("Ann");
    SmallDisk::Fill(folder);
    std::string heard = Concat(Buy("coins"), "asked: ", Asked());
    std::filesystem::remove(folder + "/filler");
    publisher->payment = "pause success";
    InAppBackend::PurchaseItem("coins");
    Wait();
    SmallDisk::Fill(folder);
    Wait(2);
    StartAgain();
    return Concat(heard, "then: ", CoinsOwned(), " coins, ", Purchases(), " purchase");
  });
  if (said == "no disk") GTEST_SKIP() << "no small disk can be mounted here";
  EXPECT_EQ(said, "Ann lacks coins asked: then: 307 coins, 1 purchase");
}

TEST_F(Purchase, WhileAnAnswerIsDueNothingElseIsAsked) {
  Begin();
  Add("Ann");
  publisher->payment = "pause success";
  InAppBackend::PurchaseItem("coins");
  EXPECT_EQ(Buy("special1"), "Ann lacks special1 ");
  World::TellPaused(true);
  World::TellPaused(false);
  Wait(1);
  EXPECT_EQ(Buyer::heard, "Ann got coins thanks for coins ");
  EXPECT_EQ(Asked(), "Pay 1   0; ");

  publisher->payment = "";  // no answer ever comes
  InAppBackend::PurchaseItem("coins");
  Wait(6);
  publisher->payment = "success";
  Buyer::heard.clear();
  EXPECT_EQ(Buy("special1"), "Ann got special1 thanks for special1 ");
}

TEST_F(Purchase, WhatIsPaidLateIsCreditedAsWhatItIs) {
  Begin();
  Add("Ann");
  publisher->payment = "pause pause pause pause pause pause late";
  InAppBackend::PurchaseItem("coins");
  Wait(5.5);
  publisher->payment = "pause success";
  InAppBackend::PurchaseItem("special1");
  Wait(0.9);
  EXPECT_EQ(std::exchange(Buyer::heard, ""), "Ann got coins thanks for coins ");
  Wait(1);
  EXPECT_EQ(std::exchange(Buyer::heard, ""), "Ann got special1 thanks for special1 ");

  publisher->payment = "cancel pause success";
  EXPECT_EQ(Buy("pack"), "Ann lacks pack ");
  Wait(1);
  EXPECT_EQ(Buyer::heard, "Ann got pack thanks for pack ");
  EXPECT_EQ(Purchases(), 3u);
}

// A listener that waits for a purchase is told that it failed.
TEST_F(Purchase, APublisherThatThrowsClosesTheShopForTheMoment) {
  Begin();
  Add("Ann");
  publisher->lacksPrices = true;
  EXPECT_EQ(Buy("coins"), "Ann lacks coins ");
  publisher->lacksPrices = false;
  EXPECT_EQ(Buy("coins"), "Ann got coins thanks for coins ");
  publisher->lacksPrices = true;
  EXPECT_EQ(InAppBackend::LocalisedPriceString("coins"), "$1") << "the last known price";
}

TEST_F(Purchase, APaymentInTheDarkIsCheckedAtAStart) {
  struct {
    const char *answer, *heard;
    size_t purchases;
  } cases[] = {{"success", "ready Ann got special1 thanks for special1 ", 1},
               {"cancel", "ready ", 0},
               {"failure", "ready ", 0}};
  for (auto& c : cases) {
    StartAgain();
    size_t before = Purchases();
    LeaveOpenPayment(2, "special1");
    publisher->payment = c.answer;
    Add("Ann");
    Begin();
    EXPECT_EQ(Asked(), "CheckPay 2 ; ");
    EXPECT_EQ(Purchases(), before + c.purchases) << c.answer;
    EXPECT_EQ(Preferences::Has("product_owed"), false);
  }
}

TEST_F(Purchase, APublisherThatComesLaterIsAskedToo) {
  LeaveOpenPayment(2, "special1");
  isLate = true;
  StartAgain();
  Add("Ann");
  Begin();
  EXPECT_EQ(InAppBackend::LocalisedPriceString("coins"), "Buy");
  Join();
  Wait();
  EXPECT_EQ(Buyer::heard, "ready Ann got special1 thanks for special1 ");
  EXPECT_EQ(InAppBackend::LocalisedPriceString("coins"), "$1");
}

TEST_F(Purchase, APublisherThatWaitsForTheSceneIsAskedToo) {
  LeaveOpenPayment(2, "special1");
  isEarly = true;
  StartAgain();
  Wait();
  EXPECT_EQ(Asked(), "CheckPay 2 ; ");
  EXPECT_EQ(Purchases(), 1u);
}

TEST_F(Purchase, APaymentThatThePublisherNeverHeardOfIsDropped) {
  LeaveOpenPayment(2, "special1");
  Preferences::SetInt("payment_not_asked", 1);
  Preferences::Save();
  StartAgain();
  Begin();
  EXPECT_EQ(Asked(), "");
  EXPECT_FALSE(Preferences::Has("payId"));
}

TEST_F(Purchase, WhatIsOwedIsCreditedAtTheNextStartAndOnlyThen) {
  Preferences::SetText("product_owed", "special1");
  Preferences::Save();
  for (int start = 0; start < 3; ++start) {
    StartAgain();
    Add("Ann");
    Begin();
    EXPECT_EQ(Buyer::heard, start == 0 ? "Ann got special1 thanks for special1 ready " : "ready ");
    EXPECT_EQ(Purchases(), 1u);
  }
}

// The record of a new payment would overwrite that of the old one.
TEST_F(Purchase, TheLastPaymentIsSettledBeforeTheNext) {
  Add("Ann");
  Begin();
  Buyer::heard.clear();
  LeaveOpenPayment(2, "special1");
  EXPECT_EQ(Buy("coins"), "Ann got special1 thanks for special1 ");
  EXPECT_EQ(Asked(), "CheckPay 2 ; ") << "the new payment isn't started";

  LeaveOpenPayment(2, "special1");
  publisher->payment = "failure";
  Buy("coins");
  EXPECT_EQ(publisher->asked.back(), "Pay 1   0") << "a failed check doesn't prevent the next payment";
}

// By then the store may know the result. In the first seconds the game waits for the store's own report.
TEST_F(Purchase, APaymentThatStaysSilentIsAskedAboutOnReturn) {
  for (const bool isOfThisRun : {true, false}) {
    StartAgain();
    publisher->payment = "";
    Begin();
    if (isOfThisRun) InAppBackend::PurchaseItem("special1");
    LeaveOpenPayment(2, "special1");  // which the next start finds
    Wait(12);
    publisher->asked.clear();
    publisher->payment = "success";
    const size_t before = Purchases();
    World::TellPaused(true);
    clock.seconds += 120;
    World::TellPaused(false);
    Wait(4);
    EXPECT_EQ(Asked(), "");
    Wait(2);
    EXPECT_EQ(Asked(), "CheckPay 2 ; ");
    EXPECT_EQ(Purchases(), before + 1);
  }
}

TEST_F(Purchase, WhoIsStillPayingAfterAReturnHearsThatItFailed) {
  for (const char* answerToCheck : {"", "failure"}) {
    StartAgain();
    Begin();
    Add("Ann");
    Buyer::heard.clear();
    publisher->payment = "pause pause pause pause pause pause pause failure";
    InAppBackend::PurchaseItem("coins");
    LeaveOpenPayment(1, "coins");
    publisher->payment = answerToCheck;
    World::TellPaused(true);
    World::TellPaused(false);
    Wait(6);
    EXPECT_EQ(Asked(), "Pay 1   0; CheckPay 1 ; ");
    EXPECT_EQ(Buyer::heard, "");
    EndPayment();
    Wait(2);
    EXPECT_EQ(Buyer::heard, "Ann lacks coins ") << answerToCheck;
  }
}

// An answer is delivered a moment after it has arrived.
TEST_F(Purchase, AnAnswerInTheLastMomentOfTheWaitIsAnAnswer) {
  for (const std::string answer : {"success", "failure"}) {
    for (const char* later : {"", ". ", ". . ", ". . . "}) {
      StartAgain();
      Begin();
      Add("Ann");
      Buyer::heard.clear();
      publisher->asked.clear();
      LeaveOpenPayment(2, "special1");
      publisher->payment = Concat("pause pause pause pause . . . . . . . . . . . ", later, answer);
      InAppBackend::PurchaseItem("coins");
      Wait(5.3);
      const bool isPaid = answer == "success";
      EXPECT_EQ(Asked(), isPaid ? "CheckPay 2 ; " : "CheckPay 2 ; Pay 1   0; ") << later;
      EXPECT_EQ(Buyer::heard, isPaid ? "Ann got special1 thanks for special1 " : "") << later;
    }
  }
}

// For example, the player pays in cash on the next day.
TEST_F(Purchase, APaymentWithoutAnAnswerIsNotForgottenForTheNext) {
  Add("Ann");
  Begin();
  LeaveOpenPayment(2, "special1");
  publisher->payment = "";
  InAppBackend::PurchaseItem("coins");
  publisher->payment = "success";
  Wait(6);
  EXPECT_EQ(Asked(), "CheckPay 2 ; Pay 1   0; ");
  EndPayment();

  for (const char* answer : {"failure", "success", "success"}) {
    StartAgain();
    publisher->payment = answer;
    Add("Ann");
    Begin();
    const bool isPaid = Purchases() == 2;
    EXPECT_EQ(isPaid, std::string(answer) == "success");
    if (isPaid) EndPayment();
  }
  EXPECT_EQ(Asked(), "") << "it is settled";
}

// For a second payment, the publisher would forget the first. Any answer about that one reopens the shop.
TEST_F(Purchase, AProductIsNotPaidAgainWhileNobodyKnowsOfTheFirstTime) {
  Add("Ann");
  Begin();
  Buyer::heard.clear();
  publisher->payment = "";
  LeaveOpenPayment(1, "coins");
  InAppBackend::PurchaseItem("special1");
  Wait(6);
  EXPECT_EQ(Asked(), "CheckPay 1 ; Pay 2   0; ");
  LeaveOpenPayment(2, "special1");
  Wait(6);
  InAppBackend::PurchaseItem("coins");
  Wait(6);
  EXPECT_EQ(publisher->asked.back(), "CheckPay 1 ");
  EXPECT_EQ(Buyer::heard, "Ann lacks coins ");

  publisher->payment = "failure";
  Buy("coins");
  EXPECT_EQ(publisher->asked.back(), "Pay 1   0");
  publisher->payment = "success";
  EXPECT_EQ(Buy("special1"), "Ann got special1 thanks for special1 ") << "the earlier payment";
  EXPECT_EQ(publisher->asked.back(), "CheckPay 2 ");
}

TEST_F(Purchase, ATokenIsCreditedOnce) {
  Begin();
  Add("Ann");
  auto* store = QvInAppPurchase::instance();
  for (const char* heard : {"Ann got coins thanks for coins ", "Ann lacks coins "}) {
    store->purchaseCompleteJSON(R"({"sku": "coins", "purchaseToken": "A1"})");
    EXPECT_EQ(std::exchange(Buyer::heard, ""), heard);
  }
  for (const char* nonsense : {"", "coins", "[]", R"({"sku": 3})"}) store->purchaseCompleteJSON(nonsense);
  EXPECT_EQ(Buyer::heard, "");
  EXPECT_EQ(Purchases(), 1u);
}

TEST_F(Purchase, WhoLeavesMakesNobodyElseMissIt) {
  Begin();
  auto &first = Add("First"), &second = Add("Second"), &third = Add("Third");
  Add("Fourth");
  InAppBackend::AddListener(&first);
  first.then = [&] {
    InAppBackend::RemoveListener(&first);
    InAppBackend::RemoveListener(&second);
    third.object().Destroy();
  };
  EXPECT_EQ(Buy("nothing"), "First lacks nothing Fourth lacks nothing ");
  EXPECT_EQ(Buy("nothing"), "Fourth lacks nothing ");
}

TEST_F(Purchase, PricesComeFromThePublisher) {
  Begin();
  EXPECT_EQ(InAppBackend::PriceText(InAppBackend::FindInAppForId("special1")), "$2");
  EXPECT_EQ(InAppBackend::LocalisedPriceString("unsold"), "");
  EXPECT_EQ(InAppBackend::PriceText(nullptr), "");

  auto inTheTool = *InAppBackend::FindInAppForId("special1");
  inTheTool.mocupPrice = "$99.99";
  EXPECT_EQ(InAppBackend::PriceText(&inTheTool), "$2");
  AuthoringTool::Open();
  EXPECT_EQ(InAppBackend::PriceText(&inTheTool), "$99.99");
}

// Special offers, and gift packs by the day.

class SpecialOffer : public Purchase {
 protected:
  static SpecialOfferManager& Offer() { return *SpecialOfferManager::instance(); }
  static std::string Now() {
    return Concat(Offer().IsOfferEnabled() ? "on " : "off ", Offer().OfferProductId());
  }
};

TEST_F(SpecialOffer, StagesBringItForADay) {
  EXPECT_EQ(Offer().Timer(), "00:00:00") << "24 hours are shown as 00:00:00";
  Offer().OnGameWin(4);
  for (int i = 0; i < 4; ++i) Offer().OnGameLost(4);
  Offer().OnGameLost(7);
  Offer().OnGameWin(4);
  Offer().OnGameLost(7);
  EXPECT_EQ(Now(), "off special1");
  Offer().OnGameLost(7);
  EXPECT_EQ(Now(), "on special1");
  Pass(21 * 3600 + 54 * 60 + 51);
  EXPECT_EQ(Offer().Timer(), "02:05:09");
  PassHours(3);
  Offer().Timer();
  EXPECT_EQ(Now(), "off special2");
  Offer().OnGameWin(5);
  EXPECT_EQ(Now(), "on special2");
}

TEST_F(SpecialOffer, OnceTheFirstIsBoughtTheSecondStays) {
  const Product first{.productID = "special1"}, second{.productID = "special2"};
  Offer().OnGameWin(5);
  Offer().OnPurchased(second);
  EXPECT_EQ(Now(), "off special1");
  Offer().OnGameWin(5);
  PassHours(25);
  Offer().Timer();
  EXPECT_EQ(Now(), "off special2");
  Offer().OnPurchased(first);  // paid while its day ran out
  EXPECT_TRUE(Offer().IsOffer1Purchased());
  Offer().OnGameWin(5);
  Offer().OnPurchased(second);
  EXPECT_EQ(Now(), "off special2");
}

TEST_F(SpecialOffer, GiftPacksAreCountedByTheDay) {
  PassHours(23 - static_cast<double>(Clock::LocalTicks() / Ticks::perHour % 24));
  Buy("pack");
  Buy("pack");
  EXPECT_EQ(Offer().GetCoinsGiftPurcharsed(), 2);
  EXPECT_EQ(Offer().GetBoosterGiftPurcharsed(), 0);
  PassHours(2);
  EXPECT_EQ(Offer().GetCoinsGiftPurcharsed(), 0);
  Buy("pack");
  EXPECT_EQ(Offer().GetCoinsGiftPurcharsed(), 1);
}

}  // namespace
