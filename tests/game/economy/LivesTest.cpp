// Lives run out and grow back, whether the game is open or not.
#include "tests/game/economy/EconomyTest.h"

namespace {

using Item = PlayerInventory::Item;

class Lives : public EconomyTest {};

// Lives above the maximum are kept, but don't grow. If the clock was put back, no lives are gained or lost.
TEST_F(Lives, GrowBackWithTheClock) {
  struct Case {
    float energy;
    double seconds;  // since it was stored
    int lives;
    float toNext;
  } cases[] = {{0, 0, 0, 300},  {0, 299, 0, 1},  {0, 301, 1, 299}, {25, 0, 2, 150}, {25, 150, 3, 300},
               {0, 1499, 4, 1}, {0, 1500, 5, 0}, {0, 1e8, 5, 0},   {60, 1e8, 6, 0}, {12, -3600, 1, 240}};
  for (auto& [energy, seconds, whole, toNext] : cases) {
    Energy().SetEnergy(energy);
    Pass(seconds);
    EXPECT_EQ(Energy().ownedPlayCoins(), whole) << energy << " and " << seconds << " s";
    EXPECT_NEAR(Energy().secToNextCoin(), toNext, 0.01) << energy << " and " << seconds << " s";
    EXPECT_EQ(Energy().isFullLives(), whole >= 5);
    EXPECT_EQ(Energy().HasEnergyForOneLife(), whole > 0);
  }
}

TEST_F(Lives, AreFullForANewPlayerAndGrowWhileTheGameIsClosed) {
  EXPECT_EQ(Energy().ownedPlayCoins(), 5);
  for (int i = 0; i < 5; ++i) Energy().SpendLifeIfNotFreeEnergy();
  EXPECT_FALSE(Energy().HasEnergyForOneLife());
  StartAgain();
  EXPECT_EQ(Energy().ownedPlayCoins(), 0);
  PassHours(0.2);
  StartAgain();
  EXPECT_EQ(Energy().ownedPlayCoins(), 2);
  EXPECT_NEAR(Energy().secToNextCoin(), 180, 0.01);
}

// Reading the lives changes nothing. Each change also stores the lives that have grown back by then.
TEST_F(Lives, ChangeFromWhatHasGrownSoFar) {
  struct Case {
    const char* what;
    void (*change)(EnergyManager&);
    float left;
  } cases[] = {
      {"spend a life", [](auto& energy) { energy.SpendLifeIfNotFreeEnergy(); }, 10},
      {"give one back", [](auto& energy) { energy.AddLifeIfNotFreeEnergy(); }, 30},
      {"a video", [](auto& energy) { energy.GainEnergy(1); }, 28},
      {"a refill", [](auto& energy) { energy.FillEnergy(); }, 50},
      {"points", [](auto& energy) { energy.SpendEnergy(40); }, 0},
      {"lives in the usage data", [](auto& energy) { energy.ConsumeCoin(1); }, 17},
      {"many lives", [](auto& energy) { energy.AddCoins(4); }, 60},
  };
  for (auto& [what, change, left] : cases) {
    Energy().SetEnergy(20);
    for (int i = 0; i < 210; ++i) {
      Pass(1);
      Energy().GetCurrentEnergyValue();
    }
    change(Energy());
    EXPECT_NEAR(Energy().GetCurrentEnergyValue(), left, 1e-4) << what;
    EXPECT_EQ(Player().Model()->lastTimeTookEnergy, Clock::LocalTicks()) << what;
  }
}

TEST_F(Lives, AboveFullOnesStayThroughARefill) {
  Energy().SetOwnedPlayCoins(7);
  Energy().FillEnergy();
  EXPECT_EQ(Energy().ownedPlayCoins(), 7);
  Energy().SpendLifeIfNotFreeEnergy();
  EXPECT_EQ(Energy().ownedPlayCoins(), 6);
}

TEST_F(Lives, NeverFallBelowNone) {
  Energy().SetEnergy(5);
  Energy().SpendLifeIfNotFreeEnergy();
  EXPECT_EQ(Energy().GetCurrentEnergyValue(), 0);
}

// The clock was years ahead when the last life was spent. The player must not have to wait for years.
TEST_F(Lives, GrowOnFromTheMomentWhenTheClockWasPutRight) {
  Energy().SetEnergy(0);
  PassHours(-24'000);
  EXPECT_EQ(Energy().ownedPlayCoins(), 0);
  Pass(301);
  EXPECT_EQ(Energy().ownedPlayCoins(), 1);
}

TEST_F(Lives, AreWholeNumbersOfPointsWhateverTheTuningSays) {
  lives->maxEnergy = 52;
  Energy().SetEnergy(39);
  EXPECT_EQ(Energy().ownedPlayCoins(), 3);
  EXPECT_TRUE(Log::Has("maxEnergy can not be devided by energyCoin exactly!"));
}

TEST_F(Lives, AreNotSpentWhileTheyAreUnlimited) {
  Energy().SetEnergy(0);
  int64_t stamp = Player().Model()->lastTimeTookEnergy;
  for (Item item : {Item::FreeEnergyLimited, Item::FreeEnergy}) {
    PassHours(3);  // the first one is over
    if (item == Item::FreeEnergyLimited) Inventory().BuyTimedItem(item, 2 * Ticks::perHour);
    if (item == Item::FreeEnergy) Inventory().BuyItem(item, false);
    EXPECT_TRUE(Energy().isFreeEnergy() && Energy().HasEnergyForOneLife());
    Energy().SpendLifeIfNotFreeEnergy();
    Energy().AddLifeIfNotFreeEnergy();
    Energy().SpendEnergy(1);
    Energy().ConsumeCoin(1);
    EXPECT_EQ(Player().Model()->lastTimeTookEnergy, stamp);
  }
}

TEST_F(Lives, AreUnlimitedUntilTheirTimeIsOver) {
  EXPECT_LT(Energy().limitedEnergyTimespanLeft(), 0);
  Inventory().BuyTimedItem(Item::FreeEnergyLimited, 2 * Ticks::perHour);
  auto left = [] { return static_cast<double>(Energy().limitedEnergyTimespanLeft()) / Ticks::perHour; };
  EXPECT_EQ(left(), 2);
  PassHours(-1);
  EXPECT_EQ(left(), 2) << "a clock that was put back";
  PassHours(2);
  StartAgain();
  EXPECT_EQ(left(), 1);
  PassHours(1);
  EXPECT_TRUE(Energy().isLimitedFreeEnergyActive()) << "to the last moment";
  PassHours(0.001);
  EXPECT_FALSE(Energy().isLimitedFreeEnergyActive());

  Inventory().BuyTimedItem(Item::FreeEnergyLimited, 2 * Ticks::perHour);
  Energy().UpdateLimitedEnergy(1.5f * 3600);
  EXPECT_EQ(left(), 0.5) << "the passed time counts even if the clock stands still";

  Inventory().owned.GetItemWithName("FreeEnergyLimited")->totalDuration = 0;
  PassHours(1e4);
  EXPECT_TRUE(Energy().isLimitedFreeEnergyActive()) << "without a duration it never ends";
  EXPECT_EQ(left(), 365 * 24);
}

}  // namespace
