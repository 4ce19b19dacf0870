// What the game gives away, when, and how often.
#include "game/economy/GiftsDefinitionDB.h"

#include <cmath>

#include "game/economy/PriceTables.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/persistence/ProtoIO.h"
#include "tests/game/economy/EconomyTest.h"

namespace {

using QvMatch3::BoosterType;
using QvMatch3::Match3StagesDB;
using QvMatch3::PowerupType;

class Gifts : public EconomyTest {
 protected:
  Match3StagesDB* stages = nullptr;

  // Thresholds at 5, 15, 15 and 30 stages; seven days; boosters for 1, 2 and 3 stages in a row from index 3
  // on.
  void StartAgain() override {
    EconomyTest::StartAgain();
    auto list = std::make_unique<Match3StagesDB>();
    list->stages.resize(40);
    Assets::Add("QvMatch3.Match3StagesDB", std::move(list));
    stages = Match3StagesDB::instance();

    auto gifts = std::make_unique<GiftsDefinitionDB>();
    for (int step : {5, 10, 0, 15}) gifts->gifts.push_back({.stagesPassedToGive = step});
    gifts->dailyGifts.gifts.resize(7);
    gifts->buildupBooster = {.isEnabled = true, .minStageBeforeEnabled = 2};
    for (int row : {1, 2, 3}) gifts->buildupBooster.boosters.push_back({.totalGamesWonInARow = row});
    Assets::Add("GiftsDefinitionDB", std::move(gifts));
  }

  static const GiftsDefinitionDB& Given() { return *GiftsDefinitionDB::instance(); }
  static const GiftsDefinitionDB::DailyGifts& Daily() { return Given().dailyGifts; }

  // Which day's gift is offered, and whether it was taken: "3" or "3 taken".
  static std::string Today() {
    return Concat(Daily().currentDailyGift()->index + 1, Daily().IsGot() ? " taken" : "");
  }
};

TEST_F(Gifts, BelongToThePlayerOnceTheyAreConsumed) {
  GiftsDefinition set;
  set.Add(Gift::CreateCoins(1000));
  set.Add(Gift::CreateStars(2));
  set.Add(Gift::CreateBooster(BoosterType::DiscoBooster, 5));
  set.Add(Gift::CreatePowerup(PowerupType::PowerHammer, 3));
  set.Add(Gift::CreateEnergy(1));
  Player();
  Inventory().Add(BoosterType::DiscoBooster, 1);
  set.ConsumeGift();
  std::string after = *Files::Read("preferences");
  Files::Write("preferences", after.substr(0, after.size() - 1));  // killed a moment earlier
  Files::Delete("preferences.copy");                               // the copy is written after the file
  StartAgain();
  EXPECT_EQ(Player().Model()->coins, 100);
  EXPECT_EQ(Inventory().OwnedCount(BoosterType::DiscoBooster), 1);

  Files::Write("preferences", after);
  StartAgain();
  EXPECT_EQ(Player().Model()->coins, 1100);
  EXPECT_EQ(Player().Model()->diamonds, 5);
  EXPECT_EQ(Inventory().OwnedCount(BoosterType::DiscoBooster), 6) << "it adds to what there was";
  EXPECT_EQ(Inventory().OwnedCount(PowerupType::PowerHammer), 3);
  EXPECT_EQ(Energy().limitedEnergyTimespanLeft(), Ticks::perHour);
}

// A document may be damaged, or come from elsewhere. Absurd numbers in it must not break any calculation.
TEST_F(Gifts, AndAllElseStandAbsurdNumbersInDocuments) {
  struct {
    int32_t number;
    int64_t time;
    float energy;
  } cases[] = {{INT32_MIN, INT64_MIN, -1e30f}, {INT32_MAX, INT64_MAX, 1e30f}, {-1, -1, NAN}};
  for (auto& [number, time, energy] : cases) {
    ProtoModels::PlayerModel player;
    player.version = 8;
    player.energy = energy;
    player.lastTimeTookEnergy = player.timeWhenLastCollectedDailyCoins = time;
    player.timesCollectedFreeCoins = player.givenGiftsData.GetOrCreate().lastStageWhenGivenGift = number;
    ProtoIO::SaveToFile("player.bytes", &player);
    ProtoModels::OwnedItemsDAO items;
    items.ownedItems.Add({"pwup_Hammer", time, time, time, time, time});
    items.ownedItems.Add({"FreeEnergyLimited", time, time, time, time, time});
    ProtoIO::SaveToFile("playerInventory.bytes", &items);
    Match3StagesDB::Progress progress;
    progress.passedStages = number;
    progress.stages.Add({.stageIndex = number > 0 ? 39 : 0, .timesPlayed = number});
    ProtoIO::SaveToFile(Match3StagesDB::Filename, &progress);
    StartAgain();

    const int owned = Energy().ownedPlayCoins();
    EXPECT_TRUE(owned >= 0 && owned <= 100'000) << owned;
    EXPECT_GE(LivesPriceConfig::PriceConfig{{500}}.GetPriceForLives(lives->totalCoin - owned).cost, 0);
    Energy().SetOwnedPlayCoins(owned + 1);
    Energy().UpdateLimitedEnergy(1);
    Inventory().Add(PowerupType::Hammer, 1);
    for (auto& gift : Given().gifts) EXPECT_GE(gift.stagesPassedDescriptor().currentStagesPassed, 0);
    Daily().OnClaimedDailyCoins();
    EXPECT_TRUE(Daily().currentDailyGift());
    stages->currentStage().OnGameStarted({});
    EXPECT_GT(stages->currentStage().timesPlayed(), 0);
  }
}

// A player who has passed enough stages for two gifts gets one at a time. A gift with a step of 0 is never
// given.
TEST_F(Gifts, ComeOneAfterTheOtherAsStagesArePassed) {
  struct Case {
    int passed, threshold;
    float progress;
    int stages, needed;
    bool claims;
  } cases[] = {{4, 5, 0.8f, 4, 5, false},
               {5, 5, 1, 5, 5, true},
               {12, 15, 0.7f, 7, 10, false},
               {30, 15, 1, 25, 10, true},
               {30, 30, 1, 15, 15, true}};
  for (auto& [passed, threshold, progress, count, needed, claims] : cases) {
    stages->SetPassedStages(passed);
    auto* gift = Given().currentGift();
    ASSERT_TRUE(gift);
    EXPECT_EQ(gift->totalStagesPassedToGive, threshold) << passed;
    EXPECT_FLOAT_EQ(gift->progress(), progress) << passed;
    EXPECT_EQ(gift->stagesPassedDescriptor().currentStagesPassed, count) << passed;
    EXPECT_EQ(gift->stagesPassedDescriptor().stagesNeededToPass, needed) << passed;
    EXPECT_EQ(gift->isAvailableToCollect(), claims) << passed;
    if (claims) gift->ClaimGifts();
  }
  EXPECT_EQ(Given().currentGift(), nullptr);
}

TEST_F(Gifts, AreCountedTogether) {
  auto& list = GiftsDefinitionDB::instance()->gifts;
  list[0].gifts.gifts = {Gift::CreateCoins(50), Gift::CreateBooster(BoosterType::BombBooster, 1)};
  list[1].gifts.gifts = {Gift::CreateCoins(70), Gift::CreateBooster(BoosterType::SeekingMissle, 1),
                         Gift::CreatePowerup(PowerupType::Hammer, 2), Gift::CreateStars(9)};
  list[3].gifts.gifts = {Gift::CreateCoins(1)};
  auto sum = Given().GetCombinedGiftsTillStage(15);
  EXPECT_EQ(sum.coinsCount, 120);
  EXPECT_EQ(sum.bombCount, 1);
  EXPECT_EQ(sum.hammerCount, 2);
  EXPECT_EQ(sum.powerHammerCount + sum.discoCount + sum.rocketCount, 0);
}

TEST_F(Gifts, OfTheDayChangeAtThePlayersMidnight) {
  clock.localOffset = 9 * Ticks::perHour;
  PassHours(14.9);  // six minutes to his midnight, and the middle of a day in Greenwich
  EXPECT_EQ(Today(), "1");
  EXPECT_TRUE(Daily().IsSelected(0));
  EXPECT_FALSE(Daily().IsGot(0));
  for (int i = 0; i < 2; ++i) Daily().OnClaimedDailyCoins();
  EXPECT_EQ(Today(), "1 taken");
  EXPECT_TRUE(Daily().IsGot(0));
  StartAgain();
  EXPECT_EQ(Today(), "1 taken");
  PassHours(0.2);
  EXPECT_EQ(Today(), "2");
  EXPECT_TRUE(Daily().IsGot(0));
  EXPECT_FALSE(Daily().IsGot(1));
  Daily().OnClaimedDailyCoins();
  PassHours(10);  // midnight in Greenwich
  EXPECT_EQ(Today(), "2 taken");
  PassHours(-9);
  EXPECT_EQ(Today(), "2 taken") << "the clock was put back, but not to another day";
  PassHours(-9 * 24);
  EXPECT_EQ(Today(), "3") << "a claim that lies in the future doesn't count";

  for (int day = 3; day <= 9; ++day) {
    EXPECT_EQ(Today(), std::to_string(std::min(day, 7)));
    Daily().OnClaimedDailyCoins();
    PassHours(24);
  }
}

TEST_F(Gifts, OfBoostersFollowStagesThatWentWell) {
  struct Case {
    int passed, level;
  } cases[] = {{2, 0}, {3, 0}, {4, 1}, {5, 2}, {6, 3}, {7, 3}};
  for (auto& [passed, level] : cases) {
    stages->SetPassedStages(passed);
    EXPECT_EQ(Given().buildupBooster.currentBoosterLevel(), level) << passed;
  }
  stages->stages[6].model().timesPlayed = 2;
  EXPECT_EQ(Given().buildupBooster.currentBoosterLevel(), 1);
  stages->currentStage().model().timesPlayed = 1;
  EXPECT_EQ(Given().buildupBooster.GetBoosterGift(), nullptr) << "the row has ended";

  auto levelOf = [](int level) {
    auto* gift = Given().buildupBooster.GetBoosterGiftForLevel(level);
    return gift ? gift->level : 0;
  };
  EXPECT_EQ(levelOf(0), 0);
  EXPECT_EQ(levelOf(2), 2);
  EXPECT_EQ(levelOf(9), 3);
}

}  // namespace
