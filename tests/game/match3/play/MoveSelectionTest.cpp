// Which move a hint shows, and when.
#include <gtest/gtest.h>

#include "game/match3/actions/ShowPotentialMatchAction.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

std::string NameOf(const Match3Game::PotentialMatch& move) {
  if (move.potentialMatch)
    return Concat(move.potentialMatch->swipeSlot, ">", move.potentialMatch->positionOfSlotMissingForMatch());
  if (move.powerupCombine)
    return Concat(move.powerupCombine->powerupSlot->position, "+",
                  move.powerupCombine->exchangeSlot->position);
  if (!move.powerupActivation) return "none";
  const auto& way = *move.powerupActivation;
  return way.isTap() ? Concat(way.powerupSlot->position, " tap")
                     : Concat(way.powerupSlot->position, " to ", way.exchangeSlot->position);
}

constexpr GoalConfig redPieces{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 9};

std::string HintOf(LevelDefinition level, SuggestMoveType type, const GoalConfig& goal = redPieces,
                   int movesCount = 20) {
  level.suggestMoveType = type;
  TestGame test(level);
  test.level.goals = {.movesCount = movesCount, .goals = {goal}};
  Match3Board& board = test.board();
  board.potentialMatches.FindPotentialMatches(test.game());
  board.powerupCombines.Fill(test.game());
  board.powerupActivations.Fill(test.game());
  return NameOf(test.game().MoveForHint());
}

// Three red pieces match. Blue ones make a bomb or a rocket, depending on which piece is moved.
TEST(MoveSelection, FollowsWhatTheLevelPrefers) {
  const LevelDefinition level = LevelFromRows({"Y P R Y P Y P Y P",  //
                                               "R R O P G P Y O P",  //
                                               "Y O Y G P G G P Y",  //
                                               "P Y P O Y O P B O",  //
                                               "O P Y P O B B Y B",  //
                                               "P O P Y P O Y B P",  //
                                               "O Y O P Y P O B Y"});
  const struct {
    SuggestMoveType type;
    std::string move;
  } cases[] = {
      {SuggestMoveType::MatchesWithoutPowerupCreate, "(2,6)>(2,5)"},
      {SuggestMoveType::BombsFirst, "(8,2)>(7,2)"},
      {SuggestMoveType::PreferBombs, "(8,2)>(7,2)"},
      {SuggestMoveType::HorizontalVerticalMissleFirst, "(7,1)>(7,2)"},
      {SuggestMoveType::SeekingMissleFirst, "(2,6)>(2,5)"},  // no move makes a missile, so a goal decides
      {SuggestMoveType::Normal, "(2,6)>(2,5)"},
  };
  for (auto& one : cases) EXPECT_EQ(HintOf(level, one.type), one.move) << static_cast<int>(one.type);
}

// Four blue pieces make a rocket that could then hit five boxes; three purple ones hit one box now.
TEST(MoveSelection, TheLastMoveIsJudgedByWhatItBringsItself) {
  const LevelDefinition level = LevelFromRows({"G O Y G O G P O G Y",   //
                                               "O G O Y G P O P Yx O",  //
                                               "O G B O . . . . . .",   //
                                               "B B G B Y Yx Yx Yx Yx Yx"});
  const GoalConfig boxes{.chipType = ChipType::Box};
  EXPECT_EQ(HintOf(level, SuggestMoveType::Normal, boxes, 2), "(2,1)>(2,0)");
  EXPECT_EQ(HintOf(level, SuggestMoveType::Normal, boxes, 1), "(6,3)>(6,2)");
}

TEST(MoveSelection, PairsOfPowerupsComeInTheirOrder) {
  EXPECT_EQ(HintOf(LevelFromRows({"- | G @ @"}), SuggestMoveType::BombsFirst), "(3,0)+(4,0)");
  EXPECT_EQ(HintOf(LevelFromRows({"% G Y B"}), SuggestMoveType::BombsFirst), "none");
  EXPECT_EQ(HintOf(LevelFromRows({"% R Y B"}), SuggestMoveType::BombsFirst), "(0,0)+(1,0)");
}

TEST(MoveSelection, AHintWaitsUntilPlayerAndBoardHaveBeenIdle) {
  TestGame test({"Y B R B",  //
                 "R R G Y"});
  test.level.suggestMoveSetting = ShowPotentialMatchSetting::AllowToThinkIncrease;
  test.tuning.showPotentialMatchesSettings.showSettingsModifiers = {
      {.setting = ShowPotentialMatchSetting::AllowToThinkIncrease,
       .idleTimeBeforeShowMatch = 1,
       .useMaxTime = true,
       .userMovesBeforeMaxTime = 10,
       .idleTimeBeforeShowMatchMax = 5}};
  auto secondsUntilHint = [&] {
    float time = 0;
    for (; !test.game().showMatchAction->isAlive && time < 20; time += 0.25f) test.Step(0.25f);
    return time;
  };
  EXPECT_FLOAT_EQ(secondsUntilHint(), 1.25f);

  test.game().OnUserMadeMove();
  test.board().userMovesCount = 5;
  test.Step(0.25f);
  EXPECT_FALSE(test.game().showMatchAction->isAlive);
  EXPECT_FLOAT_EQ(secondsUntilHint(), 3);

  test.game().showMatchAction->Stop();
  test.board().isPowerupSelectionActive = true;
  EXPECT_GE(secondsUntilHint(), 20);
}

}  // namespace
}  // namespace QvMatch3
