// The board as a whole: cells, counters, queues, light.
#include "game/match3/levels/TilesSlotsProvider.h"
#include "game/match3/pieces/LightSlotComponent.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

TEST_F(BoardTest, CellsOutsideAndHolesHaveNoSlot) {
  TestGame game({". _ _", "_ _ _"});
  EXPECT_EQ(game.board().GetSlot({-1, 0}), nullptr);
  EXPECT_EQ(game.board().GetSlot({3, 0}), nullptr);
  EXPECT_EQ(game.board().GetSlot({0, 1}), nullptr);
  EXPECT_EQ(game.board().PositionFromIndex(game.board().Index({2, 1})), (IntVector2{2, 1}));
  EXPECT_EQ(game.board().DistanceOutsideBoard({-2, 5}), 4);
  EXPECT_EQ(game.board().DistanceOutsideBoard({2, 1}), 0);
  EXPECT_EQ(game.board().LocalPositionOfCenter({0, 2}), Vector3(-1, 1.5f, 0));
}

TEST_F(BoardTest, MatchesAreCountedForEachMove) {
  Match3Settings tuning;
  Match3Board board(tuning);
  board.AddMatch();
  board.AddMatch();
  EXPECT_EQ(board.currentMoveMatches(), 2);
  ++board.userMovesCount;
  board.ResetMatchesInBoard();
  board.AddMatch();
  EXPECT_EQ(board.currentMoveMatches(), 2);  // the move itself counts as one
}

// Actions.

struct Timer : BoardAction {
  int updates = 0;
  float time = 0, end;
  BoardAction* next = nullptr;
  ActionManager* queue = nullptr;

  explicit Timer(float end) : end(end) {}

  void OnStart(ActionManager& manager) override {
    BoardAction::OnStart(manager);
    queue = &manager;
  }
  void OnUpdate(float deltaTime) override {
    ++updates;
    time += deltaTime;
    if (time >= end) isAlive = false;
    if (next) queue->AddAction(*std::exchange(next, nullptr));
  }
};

TEST_F(BoardTest, AnActionRunsAtOnceAndLiftsItsLocksWhenItEnds) {
  TestGame game({"_"});
  ActionManager& queue = game.board().actionManager;
  Timer instant(0), timed(1);
  for (Timer* timer : {&instant, &timed}) timer->lockContainer.NewLock().LockSlot(&game.At(0, 0));
  queue.AddAction(instant);
  queue.AddAction(timed);
  EXPECT_EQ(instant.updates, 1);
  EXPECT_EQ(queue.ActionCount(), 1);
  EXPECT_EQ(game.At(0, 0).LockCount(), 1);
  EXPECT_FALSE(game.board().isBoardFullySettled());
  queue.OnUpdate(1);
  EXPECT_EQ(game.At(0, 0).LockCount(), 0);
  EXPECT_TRUE(game.board().isBoardFullySettled());
}

TEST(ActionManagerTest, WhatAnActionAddsFollowsInTheSamePass) {
  ActionManager queue;
  Timer first(1), second(5), added(5), addedByAnEndedOne(5);
  queue.AddAction(first);
  queue.AddAction(second);
  first.next = &added;  // `first` ends in the next pass
  queue.OnUpdate(1);
  EXPECT_EQ(second.updates, 2);  // not skipped
  EXPECT_EQ(added.updates, 2);   // once at the start with no time, and once with the others
  EXPECT_EQ(added.time, 1);

  Timer ending(0);
  ending.next = &addedByAnEndedOne;
  queue.AddAction(ending);
  EXPECT_EQ(queue.actions, (std::vector<BoardAction*>{&second, &added, &addedByAnEndedOne}));
}

// Light.

TEST_F(BoardTest, LightsAddUpAndFade) {
  Match3Settings tuning;
  tuning.lightSlotSettings = {.maxIntensity = 2, .fadeOut = {.easeCurve = {0, 0, 1, 1}, .duration = 1}};
  Match3Board board(tuning);
  LightSlotComponent light(board);
  const float& brightness = light.shown.brightness;
  EXPECT_EQ(brightness, 0) << "a board may be visible before its first step";
  light.AddLight(1);
  EXPECT_FLOAT_EQ(brightness, 0.5f);
  light.AddIntensityChange({.delay = 0.5f, .intensityRange = {1, 1}, .duration = 0.25f});
  EXPECT_FLOAT_EQ(brightness, 0.5f);
  light.OnUpdate(0.5f);
  EXPECT_FLOAT_EQ(brightness, 0.75f);  // half of the first, all of the second
  light.OnUpdate(0.25f);
  EXPECT_LT(brightness, 0.25f);
  light.OnUpdate(0.25f);
  EXPECT_EQ(brightness, 0);
  light.AddLight(9);
  EXPECT_EQ(brightness, 1);
  EXPECT_EQ(light.intensityChanges.size(), 2u);  // an expired entry is used again

  struct Sun : LightSlotComponent::PermanentLight {
    float GetCurrentIntensity(const LightSlotComponent&) const override { return 1; }
  } sun;
  light.OnUpdate(1);
  light.AddLight(sun);
  light.AddLight(sun);
  EXPECT_FLOAT_EQ(brightness, 0.5f);
  light.RemoveLight(sun);
  EXPECT_EQ(brightness, 0);
}

// Cells for drawings.

TEST_F(BoardTest, DrawingsGetTheCellsOfALevelOrOfAList) {
  LevelDefinition level = LevelFromRows({"_ _ .", "_ . _"});
  LevelDefinitionTilesSlotsProvider ofLevel(level);
  EXPECT_EQ(ofLevel.MaxSlots(), 6);
  EXPECT_EQ(ofLevel.StartPosition(2), Vector2(-3, -2));
  EXPECT_TRUE(ofLevel.GetSlot({2, 0}).isOccupied);
  EXPECT_TRUE(ofLevel.GetSlot({1, 0}).isEmpty());
  EXPECT_EQ(ofLevel.GetSlot({7, 0}).position, (IntVector2{7, 0}));
  EXPECT_EQ(std::ranges::count(ofLevel.GetAllSlots(), true, &TilesSlotsProvider::Slot::isOccupied), 4);

  ListSlotsProvider list;
  list.Init({3, 2});
  list.AddSlot({{1, 1}, true});
  list.AddSlot({{1, 1}, false});
  EXPECT_EQ(list.MaxSlots(), 2);
  EXPECT_TRUE(list.GetSlot({1, 1}).isOccupied);
  EXPECT_FALSE(list.GetSlot({0, 0}).isOccupied);
}

}  // namespace
}  // namespace QvMatch3
