#include "game/economy/PriceTables.h"

#include "tests/game/economy/EconomyTest.h"
#include "tests/game/match3/TestGame.h"

namespace {

using QvMatch3::ChipType;

class Prices : public EconomyTest {};

TEST_F(Prices, OfMoreMovesRiseWithEachOfferOfAStage) {
  BuyMovesPricesConfig table;
  for (int price : {900, 1400, 1900}) table.offers.push_back({{.movesCount = 5}, {price}});
  table.offers[1].powerups = {{ChipType::Bomb, 2}};

  QvMatch3::Match3Settings tuning;
  auto level = QvMatch3::LevelFromRows({"R G B R", "G B R G", "B R G B"});
  level.goals = {20, {{.chipType = ChipType::BunnyChip, .collectCount = 9}}};
  QvMatch3::StagePlay stage(tuning, {level, level}, {});
  stage.game().StartGame({});
  const size_t boards[] = {0, 1, 1, 0};
  int expected[] = {900, 1400, 1900, 1900};
  for (int i = 0; i < 4; ++i) {
    auto& offer = table.GetOffer(stage.state);
    EXPECT_EQ(offer.price.cost, expected[i]) << "offer " << i;
    stage.games()[boards[i]]->ContinueGameAfterOffer(offer);
  }
  EXPECT_EQ(stage.state.additionalMoves(), 20);
  EXPECT_EQ(stage.games()[1]->moveOffersBought[0].powerups.size(), 1u);
  EXPECT_EQ(stage.games()[1]->board.actionManager.ActionCount(), 2) << "both bombs are on their way";
  EXPECT_EQ(table.GetOffer(-1).price.cost, 900);
}

TEST_F(Prices, OfLivesAreForThoseThatAreMissing) {
  LivesPriceConfig table;
  table.defaultConfig.pricePerLife = {100};
  table.priceConfigs = {{{50}, 3}, {{70}, 3}, {{2, CurrencyType::diamonds}, 4}};
  EXPECT_EQ(table.GetPriceForLevelOrDefault(0).GetPriceForLives(3).cost, 300);
  EXPECT_EQ(table.GetPriceForLevelOrDefault(3).GetPriceForLives(3).cost, 150);
  EXPECT_EQ(table.GetPriceForLevelOrDefault(4).GetPriceForLives(1).currency, CurrencyType::diamonds);
  EXPECT_EQ(table.defaultConfig.GetPriceForLives(0).cost, 0);
  EXPECT_EQ(table.defaultConfig.GetPriceForLives(-2).cost, 0) << "more than full lives cost nothing";
}

TEST_F(Prices, StandWithWhatThePlayerOwns) {
  BoostersDB table;
  table.boosters = {{.type = QvMatch3::BoosterType::DiscoBooster, .name = "a"},
                    {.type = QvMatch3::BoosterType::DiscoBooster, .name = "b"}};
  EXPECT_EQ(table.Booster(QvMatch3::BoosterType::BombBooster), nullptr);
  auto* disco = table.Booster(QvMatch3::BoosterType::DiscoBooster);
  ASSERT_TRUE(disco);
  EXPECT_EQ(disco->name, "a");
  disco->SetOwnedCount(disco->ownedCount() + disco->buyQuanitty);
  disco->SetUsedCount(2);
  EXPECT_EQ(Inventory().OwnedCount(QvMatch3::BoosterType::DiscoBooster), 3);
  EXPECT_EQ(Inventory().UsedCount(QvMatch3::BoosterType::DiscoBooster), 2);
}

}  // namespace
