// The program is killed at any moment after the star is dragged onto the last thing of a room, and before the
// next room is seen. Afterwards everything paid is owned, everything owned is paid, and the gifts were given
// once.
#include <set>

#include "game/rooms/scene/RoomFile.h"
#include "game/rooms/screens/DecorateRoomScreen.h"
#include "tests/game/KilledGame.h"

namespace {

const std::string home = "Screens/DecorateRoomScreen", list = "Screens/ScrollableSelectRoomScreen";

class KilledRoom : public KilledGame {
 protected:
  void SetUp() override {
    UseFolder();
    auto& wallet = QvPlayerSettings::instance()->walletManager();
    wallet.SetCurrency(CurrencyType::diamonds, 5);
    wallet.SetCurrency(CurrencyType::coins, 700);
    const auto living = RoomsBackend::instance()->GetRoom("living");
    const auto file = RoomFile::Read("living");
    for (const auto& group : file->groups) {
      for (const auto& item : group.items)
        living->GetVisualObject(item.name)->visualObject->isOwned = item.name != "plant";
    }
    RoomsBackend::instance()->Save();
    Open();
    WaitUntil([] { return Shows(home + "/Play"); });
    Wait(2);
    KeepAsItWas();
  }

  void Play() noexcept override {  // noexcept: a failure ends the child
    for (auto* item : World::Find(home + "/Things")->GetAllBelow<DecorateRoomSceneVisualItem>()) {
      const Object& button = item->buyButtonContanier->object();
      if (button.active()) Tap(button);
    }
    Wait(1);
    const std::string target = home + "/Purchase/Space/Target";
    Drag(Person::PlaceOf(*World::Find(target + "/Source/Icon")), Person::PlaceOf(*World::Find(target)));
    Tap(home + "/Looks/Panel/Keep");
    Tap("Dialogs/TextDialog");
    Celebrate();
  }

  void Celebrate() {
    WaitUntil([] { return Shows("Screens/GiftBoxScreen"); });
    while (!Shows(list)) Tap("Screens/GiftBoxScreen/Tap");
  }

  // Gifts that are still owed come by themselves.
  void OnOpenedAnew() override {
    WaitUntil([] { return Shows(home + "/Play") || Shows("Screens/GiftBoxScreen"); });
    if (!Shows(home + "/Play")) Celebrate();
  }

  std::string Owned() override {
    const WalletManager& wallet = QvPlayerSettings::instance()->walletManager();
    const auto living = RoomsBackend::instance()->GetRoom("living");
    return Concat(wallet.CurrencyCount(CurrencyType::diamonds), " stars, ",
                  wallet.CurrencyCount(CurrencyType::coins), " coins, ",
                  living->IsOwned("plant") ? "plant" : "no plant", living->isPassed() ? ", complete" : "");
  }
};

TEST_F(KilledRoom, WhatIsPaidIsOwnedAndItsGiftsComeOnce) {
  const int changes = PlayAndDie(1 << 30, 0);
  const std::set<std::string> sound{"5 stars, 700 coins, no plant", "4 stars, 1000 coins, plant, complete"};
  EXPECT_EQ(OwnedAtNextStart(), *sound.begin());
  KillAtAnyMoment(changes, sound);
}

}  // namespace
