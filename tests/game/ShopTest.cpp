// The shop as a player uses it: it shows any catalogue, and sells what was tapped, once.
#include "game/core/QvUtil.h"
#include "game/core/Ticks.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/SpecialOfferManager.h"
#include "game/economy/dialogs/CurrencyPurchaseDialog.h"
#include "game/economy/dialogs/InAppPurchaseConfirmScreen.h"
#include "game/economy/dialogs/OfferCoins.h"
#include "game/economy/dialogs/OutOfLivesDialog.h"
#include "game/economy/dialogs/SpecialOfferDialog.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/desktop/PublisherPanel.h"
#include "tests/game/WholeGame.h"
#include "tests/game/sdk/TestPublisher.h"
#include "tests/support/Person.h"

namespace {

using QvMatch3::BoosterType;
using QvMatch3::NavigationManager;
using OfferConfig = OffersDB::OfferConfig;

class Shop : public WholeGame {
 protected:
  std::shared_ptr<TestPublisher> publisher;
  std::optional<Person> person;

  void SetUp() override {
    WholeGame::SetUp();
    publisher = TestPublisher::Join({{"iap", "true"}});
    for (const char* id : {"starterpack", "special1", "special2", "coins1", "coins2", "coins3"}) {
      const int number = static_cast<int>(publisher->payPoints.size()) + 1;
      publisher->payPoints.push_back({.id = number, .code = id, .localizedPriceString = Concat("$", number)});
    }
    QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
    person.emplace("MainUI", 270, 480);
    person->Wait(1);
  }
  void TearDown() override {
    EXPECT_EQ(Log::Count(Log::Level::Error), 0);
    person.reset();
    WholeGame::TearDown();
  }

  template <class T>
  static T& Screen() {
    return *NavigationManager::instance()->GetObject<T>();
  }
  static CurrencyPurchaseDialog& Dialog() { return Screen<CurrencyPurchaseDialog>(); }
  static int64_t Coins() {
    return QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::coins);
  }
  int Payments() const {
    return static_cast<int>(
        std::ranges::count_if(publisher->asked, [](auto& s) { return s.starts_with("Pay "); }));
  }

  static OffersDB::ProductDefinition Pack(int number, const std::string& name = "") {
    return {.offer = {name, {OfferConfig{.usePrice = true, .price = {.cost = 100 * number}}}},
            .productID = Concat("coins", number),
            .active = true,
            .activeInShop = true};
  }
  static void Sell(int bundles, int packs) {
    auto& products = OffersDB::instance()->products;
    products.clear();
    for (int i = 0; i < packs; ++i) products.push_back(Pack(i));
    for (int i = 0; i < bundles; ++i) products.push_back(Pack(100 + i, "Bundle"));
  }
  void Open() {
    OfferCoins();
    person->Wait(0.8);
  }

  // The packs of each column, such as "0 1|2 next".
  static std::string Columns() {
    std::string all;
    for (RectTransform* column : Dialog().groupSmallItems) {
      if (!all.empty()) all += "|";
      std::string packs;
      for (RectTransform* place : column->object().Get<CurrencyPurchaseDialogMultyPrefab>()->parents) {
        for (Object* item : place->object().children()) {
          if (!item->active()) continue;
          auto* pack = item->Get<CurrencyPurchaseDialogSmallPrefab>();
          packs += Concat(packs.empty() ? "" : " ", pack ? pack->product.productID.substr(5) : "next");
        }
      }
      all += packs;
    }
    return all;
  }
};

TEST(Packing, GoesOnBehindWhatFitsAndStopsAtTheFirstThatDoesNot) {
  PageItemInfo big{.space = {30, 99}, .count = 2, .rank = 0};
  big.spacingInfo = {.size = {100, 10}, .offset = {2, 50}, .groupOffset = {6, 50}};
  PageItemInfo small{.space = {10, 1}, .count = 9, .rank = 1, .spacingInfo = big.spacingInfo};
  auto places = [](PageConfig&& page, std::vector<PageItemInfo> infos) {
    page.Pack(infos);
    std::string all;
    for (auto& info : infos) {
      for (auto& result : info.results) all += Concat(result.position.x, " ");
      all += "| ";
    }
    return all;
  };
  EXPECT_EQ(places(PageConfig(), {small, big}), "16 48 | 76 88 | ");
  LimitTypePageConfig limited;
  limited.maxBigElements = 1;
  limited.maxSmallElements = 3;
  EXPECT_EQ(places(std::move(limited), {small, big}), "16 | 44 56 68 | ");
}

TEST_F(Shop, LaysOutWhateverItHas) {
  struct {
    int packs, limit;
    const char *first, *all;
  } cases[] = {
      {5, 9, "0 1|2 3|4 next", "0 1|2 3|4"},
      {6, 9, "0 1|2 3|4 5|next", "0 1|2 3|4 5"},
      {6, 2, "0 1|2 next", "0 1|2 3|4 5"},
      {1, 9, "0 next", "0"},
      {0, 9, "next", ""},
  };
  Dialog().smallItemsPerGroup = 2;
  for (auto& c : cases) {
    for (int bundles : {0, 3}) {
      Sell(bundles, c.packs);
      Dialog().firstPageConfig.maxSmallElements = c.limit;
      Open();
      EXPECT_EQ(Columns(), c.first);
      EXPECT_EQ(Dialog().bigItems.size(), std::min(bundles, 1));
      person->Tap(Dialog().nextButton->object());
      person->Wait(1.2);
      EXPECT_EQ(Columns(), c.all);
      EXPECT_EQ(Dialog().bigItems.size(), bundles);
      const Vector3 place = Dialog().offersContainer->Position();
      EXPECT_TRUE(std::isfinite(place.x) && std::isfinite(place.y));
      Dialog().ButtonCallback_Close();
      person->Wait(1.2);
      EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
    }
  }
}

// All tiles can be reached by scrolling, and none on the first page is cut off.
TEST_F(Shop, EveryTileCanBeSeen) {
  Sell(2, 18);
  Open();
  auto edges = [] {
    std::vector<Ref<RectTransform>> columns = Dialog().groupSmallItems;
    for (CurrencyPurchaseDialogBigPrefab* tile : Dialog().bigItems) columns.push_back(tile->object().rect());
    return QvUtil::uiUtil.GetAABB(columns);
  };
  EXPECT_GE(edges().first.x, -540);
  EXPECT_LE(edges().second.x, 540);
  Dialog().ButtonCallback_Next();
  person->Wait(1.2);
  EXPECT_GE(edges().first.x, -540);
  EXPECT_GT(edges().second.x, 540);
  Dialog().scrollRect->ScrollTo({1, 0});
  person->Wait(0.5);
  EXPECT_LE(edges().second.x, 540);
  EXPECT_GT(edges().second.x, 400);

  SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 360, 480);
  person->Wait(0.8);
  EXPECT_GE(edges().first.x, -720);
  EXPECT_LE(edges().first.x, -640);
}

TEST_F(Shop, SellsTheTileThatWasTappedFirst) {
  const int64_t before = Coins();
  Open();
  publisher->payment = "pause success";
  person->Tap(Dialog().smallItems[0]->object());
  person->Tap(Dialog().smallItems[1]->object());
  person->Tap(Dialog().nextButton->object());
  person->Wait(0.6);
  EXPECT_EQ(TopScreen(), "InAppPurchaseConfirmScreen");
  EXPECT_EQ(Payments(), 1);
  const std::string pack = "Dialogs/InAppPurchaseConfirmScreen/Look/Goods/Pack/PackTile/";
  EXPECT_FALSE(Shows(pack + "Price")) << "nothing is paid yet";
  person->Wait(1.5);
  EXPECT_EQ(Coins(), before + 2 * 1000) << "the first pack counts twice";
  EXPECT_TRUE(Shows("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks"));
  EXPECT_EQ(World::Find(pack + "Count")->Get<Label>()->text, "2000");
  EXPECT_FALSE(Shows(pack + "Twice"));
  person->Tap(*World::Find("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap"));
  person->Wait(0.5);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  Open();
  EXPECT_FALSE(Dialog().smallItems[0]->promptImage->active()) << "nothing counts twice any more";
  EXPECT_FALSE(Dialog().firstPackNote->active());
  person->Tap(Dialog().smallItems[1]->object());
  person->Wait(0.6);
  EXPECT_EQ(Payments(), 2) << "its tiles can be tapped again";
}

// When a payment arrives late, or from an earlier run, the thanks name what was paid for then.
TEST_F(Shop, ThanksNameWhatHasArrived) {
  const std::string look = "Dialogs/InAppPurchaseConfirmScreen/Look/";
  Open();
  publisher->payment = "pause pause pause success";
  person->Tap(Dialog().bigItems[0]->object());
  person->Wait(1);
  EXPECT_TRUE(Shows(look + "Waiting"));
  QvInAppPurchase::instance()->purchaseComplete("coins3");
  person->Wait(0.5);
  EXPECT_EQ(World::Find(look + "Goods/Pack/PackTile/Count")->Get<Label>()->text, "12000");
  EXPECT_FALSE(Shows(look + "Goods/Named/OfferTile"));
  person->Wait(2);
  EXPECT_TRUE(Shows(look + "Goods/Named/OfferTile"));
  EXPECT_FALSE(Shows(look + "Goods/Pack/PackTile"));
}

// A bundle is larger than the publisher's panel.
TEST_F(Shop, WhatIsPaidForDoesNotLookOutFromBehindThePayment) {
  const auto& goods = *World::Find("Dialogs/InAppPurchaseConfirmScreen/Look/Goods")->Get<Group>();
  auto& payment = *World::Find("Publisher/Window/Payment")->Get<Orvane::Desktop::PublisherPanel>();
  Open();
  publisher->payment = "pause pause pause pause pause success";
  person->Tap(Dialog().bigItems[0]->object());
  payment.Show("", "", {});
  person->Wait(0.5);
  EXPECT_EQ(goods.alpha, 0);
  payment.Close();
  person->Wait(0.5);
  EXPECT_EQ(goods.alpha, 1);
}

TEST_F(Shop, LeadsBackToWhereCoinsWereShort) {
  const std::string lives = "Dialogs/OutOfLivesDialog/Look/";
  EnergyManager::instance()->SetOwnedPlayCoins(2);
  Screen<OutOfLivesDialog>().Show(LivesPriceConfig::instance()->GetPriceForLevelOrDefault(0), {}, {}, {});
  person->Wait(0.6);
  person->Tap(*World::Find(lives + "Panel/Refill"));
  person->Wait(0.8);
  EXPECT_EQ(TopScreen(), "CurrencyPurchaseDialog");
  EXPECT_FALSE(Shows(lives + "Panel"));
  person->Tap(Dialog().smallItems[0]->object());
  person->Wait(1);
  person->Tap(*World::Find("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap"));
  person->Wait(0.6);
  EXPECT_EQ(TopScreen(), "OutOfLivesDialog");
  EXPECT_EQ(World::Find(lives + "Coins/Count")->Get<Label>()->text, std::to_string(Coins()));
  person->Tap(*World::Find(lives + "Panel/Refill"));
  EXPECT_EQ(EnergyManager::instance()->ownedPlayCoins(), 5);
}

TEST_F(Shop, BuysNothingForWhoHasLeft) {
  std::function<void()> ways[] = {
      [] { Dialog().ButtonCallback_Close(); },
      [] { NavigationManager::instance()->Remove(&Dialog(), true); },  // closed by the code that opened it
  };
  for (auto& leave : ways) {
    Open();
    person->Tap(Dialog().smallItems[0]->object());
    leave();
    person->Wait(1);
    EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
    Open();
    person->Wait(1);
    EXPECT_EQ(TopScreen(), "CurrencyPurchaseDialog");
    Dialog().ButtonCallback_Close();
    person->Wait(1);
  }
  EXPECT_EQ(Payments(), 0);
}

TEST_F(Shop, TellsWhoOpenedItThatItWasClosed) {
  int closed = 0;
  auto open = [&] {
    Dialog().Show(OffersDB::instance(), [&] { ++closed; });
    person->Wait(0.8);
  };
  open();
  person->Key(SDLK_ESCAPE);
  person->Wait(1);
  EXPECT_EQ(closed, 1);
  open();
  Dialog().ButtonCallback_Next();
  Dialog().ButtonCallback_Close();
  person->Wait(1.5);
  EXPECT_EQ(closed, 2) << "also while the page changes";
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  open();
  publisher->payment = "cancel";
  person->Tap(Dialog().bigItems[0]->object());
  person->Wait(1);
  EXPECT_EQ(closed, 2);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen") << "a payment that was given up leads back";
}

TEST_F(Shop, LeadsBackFromAPaymentThatCanNotBegin) {
  Screen<InAppPurchaseConfirmScreen>().Show(Pack(77), false);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  EXPECT_TRUE(Shows("Screens/DecorateRoomScreen"));
}

TEST_F(Shop, WithoutPurchasesCoinsAreFree) {
  Object& more = *World::Find("Screens/DecorateRoomScreen/CurrencyPanel/Coins/More");
  person->Tap(more);
  person->Wait(0.5);
  EXPECT_EQ(TopScreen(), "CurrencyPurchaseDialog");
  EXPECT_TRUE(Shows("Screens/DecorateRoomScreen")) << "the home stays behind it";
  Dialog().ButtonCallback_Close();
  person->Wait(1.5);
  publisher->appInfo.clear();
  person->Tap(more);
  person->Wait(0.5);
  EXPECT_EQ(TopScreen(), "FreeCoinsDialog");
}

// Everything in a bundle has a place and a number.
TEST_F(Shop, ABundleShowsItsContents) {
  const OfferConfig coins{.usePrice = true, .price = {.cost = 700}}, lives{.unlimitedLifeTM = 3},
      bombs{.useBoosterType = true, .boosterType = BoosterType::BombBooster, .count = 2};
  struct {
    std::vector<OfferConfig> lines;
    const char* shown;
  } cases[] = {
      {{coins, bombs, bombs, lives}, "700 x2 x2 3hr "},
      {{bombs, lives}, "x2 3hr "},
      {{coins}, "700 "},
      {{}, ""},
  };
  for (auto& c : cases) {
    Sell(1, 0);
    OffersDB::instance()->products[0].offer.config = c.lines;
    Open();
    const Object& contents = *Dialog().bigItems[0]->economyContainer->object().parent();
    std::string shown;
    auto labels = contents.GetAllBelow<Label>();
    std::erase_if(labels, [](Label* label) { return !label->object().active(); });
    std::ranges::stable_sort(labels, [](Label* a, Label* b) {
      const Vector3 p = a->transform().Position(), q = b->transform().Position();
      return std::abs(p.y - q.y) > 40 ? p.y > q.y : p.x < q.x;
    });
    for (Label* label : labels) shown += label->text + " ";
    EXPECT_EQ(shown, c.shown);
    for (RectTransform* band :
         {Dialog().bigItems[0]->economyContainer.get(), Dialog().bigItems[0]->powerupContainer.get()})
      EXPECT_TRUE(std::isfinite(band->rect().height) && band->rect().height >= 0);
    Dialog().ButtonCallback_Close();
    person->Wait(1);
  }
}

TEST_F(Shop, ThanksWaitForAHomeThatIsBusy) {
  auto& thanks = Screen<InAppPurchaseConfirmScreen>();
  thanks.SuspendShow();
  for (const char* id : {"coins1", "coins2"}) thanks.Show(*OffersDB::instance()->GetProduct(id), true);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  thanks.ResumeShow();
  EXPECT_EQ(thanks.purchaseArguments.productToBuy.productID, "coins2");
  person->Wait(10);
  EXPECT_EQ(TopScreen(), "InAppPurchaseConfirmScreen") << "a tap that comes late must not hit what is behind";
  person->Key(SDLK_ESCAPE);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen") << "the back key is as good as a tap";
  thanks.ResumeShow();
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
}

// The special offer has the same goods for half the price.
TEST_F(Shop, ATileLeadsToTheSpecialOfferWhileThatRuns) {
  SpecialOfferManager::instance()->EnableOffer();
  auto tapOn = [&](const char* product) {
    Open();
    Dialog().ButtonCallback_Next();
    person->Wait(1.2);
    for (CurrencyPurchaseDialogBigPrefab* tile : Dialog().bigItems) {
      if (tile->product.productID == product) tile->ButtonCallback_OnBuyButtonClicked();
    }
    person->Wait(0.6);
    return TopScreen();
  };
  EXPECT_EQ(tapOn("starterpack"), "SpecialOfferDialog");
  EXPECT_TRUE(Shows("Screens/DecorateRoomScreen")) << "the home stays visible below it";
  EXPECT_EQ(Payments(), 0);
  person->Key(SDLK_ESCAPE);
  person->Wait(0.5);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  person->clock.startTicks += 25 * Ticks::perHour;
  EXPECT_EQ(tapOn("starterpack"), "InAppPurchaseConfirmScreen");
}

TEST_F(Shop, TheSpecialOfferCoversNothingOfTheHome) {
  SpecialOfferManager::instance()->EnableOffer();
  const Object& home = *World::Find("Screens/DecorateRoomScreen");
  const Object& offer = *home.Find("SpecialOffer");
  for (const int width : {216, 270, 320, 360}) {  // from long phones to tablets
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, 480);
    person->Wait(0.6);
    const auto pictures = offer.GetAllBelow<Image>();
    ASSERT_FALSE(pictures.empty());
    for (const Image* other : home.GetAllBelow<Image>()) {
      if (!other->object().active() || std::ranges::count(pictures, other) > 0) continue;
      const auto corners = other->object().rect()->WorldCorners();
      for (const Image* picture : pictures) {
        const auto own = picture->object().rect()->WorldCorners();
        EXPECT_FALSE(own[0].x < corners[2].x && corners[0].x < own[2].x && own[0].y < corners[2].y &&
                     corners[0].y < own[2].y)
            << other->object().Path() << " on a screen " << width << " x 480";
      }
    }
  }
}

TEST_F(Shop, TheSpecialOfferIsThereForADay) {
  const std::string button = "Screens/DecorateRoomScreen/SpecialOffer/Open";
  EXPECT_FALSE(Shows(button));
  SpecialOfferManager::instance()->EnableOffer();
  person->Wait(0.1);
  ASSERT_TRUE(Shows(button));
  EXPECT_EQ(World::Find(button + "/Timer/Label")->Get<Label>()->text, "23:59:59");
  person->Tap(*World::Find(button));
  person->Wait(0.6);
  EXPECT_EQ(TopScreen(), "SpecialOfferDialog");
  EXPECT_FALSE(Shows(button)) << "the button is hidden behind the dialog";
  std::string goods;
  for (const Object* item : World::Find("Dialogs/SpecialOfferDialog/Look/Panel/Goods")->children())
    goods += item->Find("Count")->Get<Label>()->text + " ";
  EXPECT_EQ(goods, "x3 x3 x3 1hr ");

  const int64_t before = Coins();
  publisher->payment = "pause success";
  person->Tap(*World::Find("Dialogs/SpecialOfferDialog/Look/Panel/Buy"));
  person->clock.startTicks += 25 * Ticks::perHour;  // over while the player still pays
  person->Wait(0.5);
  EXPECT_EQ(TopScreen(), "SpecialOfferDialog");
  EXPECT_EQ(World::Find("Dialogs/SpecialOfferDialog/Look/Panel/Timer/Label")->Get<Label>()->text, "00:00:00");
  person->Wait(1);
  EXPECT_EQ(TopScreen(), "InAppPurchaseConfirmScreen") << "the same thanks as in the shop";
  person->Tap(*World::Find("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap"));
  person->Wait(0.5);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  EXPECT_EQ(Coins(), before + 2500);
  EXPECT_TRUE(SpecialOfferManager::instance()->IsOffer1Purchased()) << "the one that was shown";
  EXPECT_FALSE(Shows(button));

  SpecialOfferManager::instance()->EnableOffer();
  person->Wait(0.1);
  person->Tap(*World::Find(button));
  person->Wait(0.6);
  publisher->payment = "cancel";
  person->Tap(*World::Find("Dialogs/SpecialOfferDialog/Look/Panel/Buy"));
  person->Wait(0.5);
  EXPECT_EQ(TopScreen(), "SpecialOfferDialog");
  person->clock.startTicks += 25 * Ticks::perHour;
  person->Wait(0.1);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen") << "the dialog closes when the offer ends";
}

}  // namespace
