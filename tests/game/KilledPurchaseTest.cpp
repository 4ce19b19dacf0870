// Purchases in the whole game, which is killed again and again, with the desktop's publisher in its real Java
// machine. Every payment is credited exactly once, and nothing else is.
#include <gtest/gtest.h>

#include <chrono>
#include <iterator>
#include <thread>

#include "engine/app/App.h"
#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "game/Game.h"
#include "game/economy/InAppBackend.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/api/OrvaneClientFactory.h"
#include "game/sdk/desktop/DesktopPublisher.h"
#include "game/sdk/desktop/PublisherPanel.h"
#include "tests/support/KilledProgram.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using Orvane::Desktop::PublisherPanel;

constexpr int products = 12;  // each is bought once, by its number

void OfferProducts() {
  std::string payPoints, offers;
  for (int i = 1; i <= products; ++i) {
    payPoints += Concat(i, " = product", i, ", 199, Coins\n");
    offers += Concat(i > 1 ? "," : "", R"({"productID": "product)", i, R"(", "activeInShop": true,
        "offer": {"config": [{"usePrice": true, "price": {"cost": 10}}]}})");
  }
  Content::AddFile("publisher/payPoints.txt", payPoints);
  Content::AddFile("assets/OffersDB.json", Concat(R"({"type": "OffersDB", "products": [)", offers, "]}"));
}

int CountBought(int number) {
  return static_cast<int>(
      std::ranges::count(QvPlayerSettings::instance()->GetPurchases(), Concat("product", number),
                         [](auto& purchase) { return purchase->productId.value_or(""); }));
}

// Whether the publisher has the money, as its own file says.
bool IsPaid(int number) {
  std::ifstream file(KilledProgram::Folder() + "/publisher");
  const std::string notes(std::istreambuf_iterator(file), {});
  return notes.find(Concat("payment.", number, "=paid\n")) != std::string::npos;
}

struct Buyer : Component, InAppBackend::Listener {
  bool isAnswered = false;

  void OnPurchase(const InAppBackend::PurchaseEventArguments&) override { isAnswered = true; }
};

TEST(KilledPurchase, DISABLED_Buys) {
  Log::Keep();
  Files::UseFolder(KilledProgram::Folder());
  RegisterGame();
  OfferProducts();
  Orvane::Desktop::DesktopPublisher::LetStart();
  Orvane::OrvaneClientFactory::WhenThere(KilledProgram::Begin);  // earlier purchases are credited next
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  App app({.scene = "MainUI", .screen = App::Screen::None, .width = 1080, .height = 1920});
  auto frame = [&] {
    app.Frame();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  };
  while (!Orvane::OrvaneClientFactory::IsThere()) frame();
  while (Preferences::Has("payId") || Preferences::Has("product_owed")) frame();

  auto* buyer = World::Create("Buyer")->Add<Buyer>();
  InAppBackend::AddListener(buyer);
  for (int number = 1; number <= products; ++number) {
    if (CountBought(number) > 0) continue;
    ASSERT_FALSE(IsPaid(number)) << "paid and lost: product" << number;
    buyer->isAnswered = false;
    InAppBackend::PurchaseItem(Concat("product", number));
    while (!buyer->isAnswered) {
      frame();
      if (auto* panel = World::Find<PublisherPanel>()) panel->Accept("pay");
    }
  }
}

TEST(KilledPurchase, IsCreditedOnceOrNeverPaid) {
  TemporaryFolder folder;
  const int kills = KilledProgram::Run("KilledPurchase.DISABLED_Buys", folder.path, 400, 8);
  RecordProperty("kills", kills);
  EXPECT_GT(kills, 0);
  Statics::Reset();
  Files::UseFolder(folder.path);
  RegisterGame();
  EXPECT_FALSE(Files::List("publisher").empty()) << "the game knows this file as its own";
  for (int number = 1; number <= products; ++number) EXPECT_EQ(CountBought(number), 1) << number;
  const int initialCoins = 100, firstPackTwice = 10;
  EXPECT_EQ(QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::coins),
            initialCoins + products * 10 + firstPackTwice);
  Statics::Reset();
}

}  // namespace
