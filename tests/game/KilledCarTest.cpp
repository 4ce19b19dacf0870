// The battery dies, at any moment from the choice of a car's last part to the first sight of the next car:
// what was paid is owned, what is owned was paid, and the car's gifts came once.
#include "game/cars/screens/AssembleCarScreen.h"
#include "tests/game/KilledGame.h"

namespace {

const std::string house = "Screens/DecorateRoomScreen", garage = "Screens/AssembleCarScreen",
                  list = "Screens/ScrollableSelectCarScreen";

class KilledCar : public KilledGame {
 protected:
  void SetUp() override {
    UseFolder();
    auto& wallet = QvPlayerSettings::instance()->walletManager();
    wallet.SetCurrency(CurrencyType::diamonds, 5);
    wallet.SetCurrency(CurrencyType::coins, 700);
    RoomsBackend::instance()->GetRoom("living")->SetIsPassed(true);
    const auto roadster = RoomsBackend::instance()->GetRoom("roadster");
    for (const char* part : {"Engine", "Wheels", "Body", "Hood", "Boot", "Doors", "Paint", "Seats",
                             "Dashboard", "Windscreen", "Lamps", "Bumpers"})
      roadster->GetVisualObject(part)->visualObject->isOwned = true;
    RoomsBackend::instance()->Save();
    Open();
    Drive();
    Wait(2);
    KeepAsItWas();
  }

  void Drive() {
    // In a child there is no thread that could read them beside the game.
    for (const char* model : {"garage", "tools", "roadster"}) LoadAsset<Model>(model);
    Tap(house + "/Garage/Open");
    WaitUntil([] { return Shows(garage + "/Play") || Shows("Screens/GiftBoxScreen"); });
  }

  void Play() noexcept override {  // what fails in a child ends there
    Tap(garage + "/Tasks");
    WaitUntil([] { return Shows("Dialogs/CompletionDialog"); });
    Tap(*World::Find("Dialogs/CompletionDialog/Look/Panel/Row")->children()[1]);
    WaitUntil([] { return Shows(garage + "/Hands"); });
    Wait(1);
    Drag(Person::PlaceOf(*World::Find(garage + "/Hands/Source/Icon")),
         Person::PlaceOf(*World::Find(garage + "/Hands/Target")));
    WaitUntil([] { return Shows(garage + "/Words/Hint"); });
    Wait(0.5);
    Drag({540, 700}, {540, 700});
    Celebrate();
  }

  void Celebrate() {
    WaitUntil([] { return Shows("Screens/GiftBoxScreen"); });
    while (!Shows(list)) Tap("Screens/GiftBoxScreen/Tap");
  }

  // Whatever is still owed comes by itself.
  void OnOpenedAnew() override {
    Drive();
    if (!Shows(garage + "/Play")) Celebrate();
  }

  std::string Owned() override {
    const WalletManager& wallet = QvPlayerSettings::instance()->walletManager();
    const auto roadster = RoomsBackend::instance()->GetRoom("roadster");
    return Concat(wallet.CurrencyCount(CurrencyType::diamonds), " stars, ",
                  wallet.CurrencyCount(CurrencyType::coins), " coins, ",
                  roadster->IsOwned("SoftTop") ? "top" : "no top", roadster->isPassed() ? ", complete" : "");
  }
};

TEST_F(KilledCar, WhatIsPaidIsOwnedAndItsGiftsComeOnce) {
  const int changes = PlayAndDie(1 << 30, 0);
  const std::set<std::string> sound{"5 stars, 700 coins, no top", "4 stars, 1300 coins, top, complete"};
  EXPECT_EQ(OwnedAtNextStart(), "4 stars, 1300 coins, top, complete");
  KillAtAnyMoment(changes, sound);
}

}  // namespace
