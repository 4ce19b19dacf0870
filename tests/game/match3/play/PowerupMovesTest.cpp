// The ways to use the powerups on the board, and their scores.
#include <gtest/gtest.h>

#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

std::vector<std::string> ActivationsOf(TestGame& test) {
  PowerupActivations& activations = test.board().powerupActivations;
  activations.Fill(test.game());
  std::vector<std::string> ways;
  for (auto& way : activations.powerups)
    ways.push_back(Concat(way.powerupSlot->position, way.isTap() ? "" : ">",
                          way.isTap() ? "" : ToText(way.exchangeSlot->position)));
  return ways;
}

std::vector<std::string> CombinesOf(TestGame& test) {
  PowerupCombines& combines = test.board().powerupCombines;
  combines.Fill(test.game());
  std::vector<std::string> ways;
  for (auto& way : combines.combines)
    ways.push_back(Concat(way.powerupSlot->position, ">", way.exchangeSlot->position));
  return ways;
}

struct Case {
  std::vector<std::string> rows;
  std::vector<std::string> activations, combines;
};

TEST(PowerupMoves, ListTapsSwapsAndPairs) {
  const Case cases[] = {
      {{"R @ G"}, {"(1,0)", "(1,0)>(0,0)", "(1,0)>(2,0)"}, {}},
      {{"_ @w> G"}, {"(1,0)", "(1,0)>(0,0)"}, {}},
      {{"R @n G"}, {}, {}},
      {{"@ !"}, {"(0,0)", "(1,0)"}, {"(0,0)>(1,0)", "(1,0)>(0,0)", "(1,0)>(0,0)", "(0,0)>(1,0)"}},
      {{"% R"}, {}, {"(0,0)>(1,0)"}},
      {{"% @"}, {"(1,0)"}, {"(0,0)>(1,0)", "(1,0)>(0,0)", "(0,0)>(1,0)"}},
      {{"%w> @"}, {"(1,0)"}, {}},
  };
  for (const Case& one : cases) {
    TestGame test(LevelFromRows(one.rows));
    EXPECT_EQ(ActivationsOf(test), one.activations) << one.rows[0];
    EXPECT_EQ(CombinesOf(test), one.combines) << one.rows[0];
  }
}

// Red pieces are the goal. A piece within reach of several powerups counts once for each.
TEST(PowerupMoves, AreWorthWhatTheirEffectsReach) {
  using Type = PowerupCombines::CombineType;
  const struct {
    std::string left, right;
    Type type;
    int goals;
  } cases[] = {
      {"!", "!", Type::DoubleSeekingMissle, 3 + 2},
      {"-", "|", Type::DoubleRocket, 3},
      {"@", "@", Type::DoubleBomb, 12},
      {"%", "%", Type::DoubleDiscoBall, 12},
      {"%", "R", Type::DiscoBallColor, 13},
      {"%", "!", Type::DiscoBallSeekingMissle, 12 + 30},
      {"|", "@", Type::RocketBomb, 11},
  };
  for (auto& one : cases) {
    TestGame test(LevelFromRows({"R R R R R",                                 //
                                 "G R " + one.left + " " + one.right + " G",  //
                                 "G R R R G",                                 //
                                 "R B R B R"}));
    test.level.goals.goals = {{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 50}};
    test.game().goals.FillSlotData(test.game());
    const PowerupCombines::PowerupCombine pair{&test.At(2, 2), &test.At(3, 2)};
    EXPECT_EQ(pair.combineType(), one.type) << one.left << one.right;
    EXPECT_EQ(pair.GetActionScore(test.game()).goalsCount, one.goals) << one.left << one.right;
  }
}

}  // namespace
}  // namespace QvMatch3
