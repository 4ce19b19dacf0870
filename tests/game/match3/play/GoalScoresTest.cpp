// What destroying a slot is worth, and where missiles aim.
#include <gtest/gtest.h>

#include "game/match3/pieces/Chip.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

std::vector<std::string> PlacesOf(const std::vector<Slot*>& slots) {
  std::vector<std::string> places;
  for (const Slot* slot : slots) places.push_back(ToText(slot->position));
  return places;
}

struct MissileCase {
  std::string what;
  std::vector<std::string> rows;
  GoalConfig goal;
  std::vector<std::string> targets;
};

TEST(GoalScores, MissilesAimAtGoalsThenAtTheHighestBlockers) {
  const GoalConfig red{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 5};
  const GoalConfig boxes{.chipType = ChipType::Box};
  const GoalConfig pickup{.chipType = ChipType::FallingGingerbreadMan, .collectCount = 1};
  const MissileCase cases[] = {
      {"all that are equally good", {"R G ! R"}, red, {"(0,0)", "(3,0)"}},
      {"a blocker of the goal before a piece", {"Gx2 G ! Rn2"}, boxes, {"(0,0)", "(3,0)"}},
      {"the nearest below a falling pickup", {"d", "G", "B", "!"}, pickup, {"(0,2)"}},
      {"no goal in sight", {"Gi1 Gi3 ! Bi3"}, red, {"(1,0)", "(3,0)"}},
      {"nothing at all", {"G B !"}, red, {}},
  };
  for (const MissileCase& one : cases) {
    TestGame test(LevelFromRows(one.rows));
    test.level.goals.goals = {one.goal};
    Slot& origin = test.At(0, 0);
    EXPECT_EQ(PlacesOf(test.game().goals.BestSlotsForSeekingMissle(test.game(), origin)), one.targets)
        << one.what;
  }
}

TEST(GoalScores, AMissileWithABombAimsAtWhatTheBombReaches) {
  TestGame test({"R G G G R R",  //
                 "! G G G G R"});
  test.level.goals.goals = {{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 5}};
  Match3Goals& goals = test.game().goals;
  EXPECT_EQ(PlacesOf(goals.BestSlotsForSeekingMissleWithChip(test.game(), test.At(0, 0), ChipType::Bomb)),
            (std::vector<std::string>{"(5,0)", "(4,1)", "(5,1)"}));
}

TEST(GoalScores, TheWayOfAFallingPickupMayLeadRoundInACircle) {
  TestGame test({"d G/<",  //
                 "B/> G/^"});
  test.level.goals.goals = {{.chipType = ChipType::FallingGingerbreadMan, .collectCount = 1}};
  test.game().goals.FillSlotData(test.game());
  EXPECT_EQ(test.game().goals.ActionScoreForDestroyingSlot(&test.At(0, 0), false, false).goalsCount, 1);
}

// The score of a swap counts the piece that moves into the match, not the one that leaves, and the blockers
// beside the match.
TEST(GoalScores, ASwapBringsItsOwnPieceAndHitsWhatLiesBeside) {
  TestGame test({"G R Gx2",  //
                 "R G R"});
  test.level.goals.goals = {{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 5},
                            {.chipType = ChipType::Box}};
  Match3Goals& goals = test.game().goals;
  EXPECT_EQ(goals.ActionScoreForDestroyingSlot(&test.At(1, 0), false, true),
            ActionScore{});  // before a search

  goals.FillSlotData(test.game());
  EXPECT_EQ(goals.ActionScoreForDestroyingSlot(&test.At(1, 0), false, true), ActionScore{});
  EXPECT_EQ(goals.ActionScoreForDestroyingSwitchingSlots(&test.At(1, 0), &test.At(1, 1), false, true),
            (ActionScore{.goalsCount = 1}));
  EXPECT_EQ(goals.ActionScoreForDestroyingSlot(&test.At(2, 0), false, true),
            (ActionScore{.goalsCount = 2, .obstaclesDestroyed = 1}));

  Lock hitOnItsWay{.isAboutToBeDestroyed = true};
  hitOnItsWay.LockSlots({&test.At(2, 0), &test.At(2, 1)});
  EXPECT_EQ(goals.ActionScoreForDestroyingSlot(&test.At(2, 0), false, true),
            (ActionScore{.goalsCount = 1, .obstaclesDestroyed = 1}))
      << "a box with two layers can take another hit, a piece can't";
  hitOnItsWay.UnlockAll();
}

}  // namespace
}  // namespace QvMatch3
