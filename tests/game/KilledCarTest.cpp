// The program is killed at any moment while a whole car is built and its gifts are taken. Afterwards
// everything paid is owned, everything owned is paid, and the next start leads to the finished car, whose
// gifts are given once.
#include "game/cars/screens/AssembleCarScreen.h"
#include "tests/game/KilledGame.h"
#include "tests/game/PutOnByHand.h"

namespace {

const std::string house = "Screens/DecorateRoomScreen", garage = "Screens/AssembleCarScreen",
                  list = "Screens/ScrollableSelectCarScreen";

class KilledCar : public KilledGame {
 public:
  using KilledGame::Drag, KilledGame::Frame, KilledGame::Tap, KilledGame::Wait;
  static void Press(Vector2 at) { InputModule::Press(0, at); }
  static void Release(Vector2 at) { InputModule::Release(0, at); }

 protected:
  static constexpr int stars = 20, parts = 13;

  std::string found;  // by the next start

  void SetUp() override {
    UseFolder();
    auto& wallet = QvPlayerSettings::instance()->walletManager();
    wallet.SetCurrency(CurrencyType::diamonds, stars);
    wallet.SetCurrency(CurrencyType::coins, 700);
    RoomsBackend::instance()->GetRoom("living")->SetIsPassed(true);
    Open();
    Drive();
    Wait(2);
    KeepAsItWas();
  }

  void Drive() {
    // Loaded here, because a child process has no thread that could read them in the background.
    for (const char* model : {"garage", "tools", "roadster"}) LoadAsset<Model>(model);
    Tap(house + "/Garage/Open");
    WaitUntil([] { return Shows(garage + "/Play") || Shows("Screens/GiftBoxScreen"); });
  }

  void Play() noexcept override { Build(); }  // noexcept: a failure ends the child

  void Build() {
    while (Shows(garage + "/Play")) {
      Tap(garage + "/Tasks");
      WaitUntil([] { return Shows("Dialogs/CompletionDialog"); });
      Tap(*World::Find("Dialogs/CompletionDialog/Look/Panel/Row")->children()[1]);
      WaitUntil([] { return !Shows("Dialogs/CompletionDialog"); });
      if (!PutOnByHand(*this)) throw std::runtime_error("the part does not come onto the car");
    }
    WaitUntil([] { return Shows("Screens/GiftBoxScreen"); });
    while (!Shows(list)) Tap("Screens/GiftBoxScreen/Tap");
  }

  // Gifts that are still owed come by themselves, and the car can be finished.
  void OnOpenedAnew() override {
    Drive();
    found = PartsAndStars();
    const auto roadster = RoomsBackend::instance()->GetRoom("roadster");
    if (!roadster->isPassed() || !Shows(garage + "/Play")) Build();
  }

  static int64_t Count(CurrencyType type) {
    return QvPlayerSettings::instance()->walletManager().CurrencyCount(type);
  }
  static std::string PartsAndStars() {
    const auto progress = FindScreen<AssembleCarScreen>()->scene()->carModel->GetProgressState();
    return Concat(progress.completed, " parts, ", Count(CurrencyType::diamonds), " stars");
  }

  std::string Owned() override {
    const bool isPassed = RoomsBackend::instance()->GetRoom("roadster")->isPassed();
    return Concat(found, "; then ", PartsAndStars(), ", ", Count(CurrencyType::coins), " coins",
                  isPassed ? ", complete" : "");
  }
};

TEST_F(KilledCar, WhatIsPaidIsOwnedAndItsGiftsComeOnce) {
  const int changes = PlayAndDie(1 << 30, 0);
  std::set<std::string> sound;
  for (int owned = 0; owned <= parts; ++owned)
    sound.insert(
        Concat(owned, " parts, ", stars - owned, " stars; then 13 parts, 7 stars, 1300 coins, complete"));
  EXPECT_EQ(OwnedAtNextStart(), "13 parts, 7 stars; then 13 parts, 7 stars, 1300 coins, complete");
  KillAtAnyMoment(changes, sound, 2 * rounds);
}

}  // namespace
