// The board as a whole: cells, counters, queues, light.
#include "game/match3/levels/TilesSlotsProvider.h"
#include "tests/game/match3/board/BoardFixture.h"

namespace QvMatch3 {
namespace {

TEST_F(BoardTest, CellsOutsideAndHolesHaveNoSlot) {
  TestBoard board({". _ _", "_ _ _"});
  EXPECT_EQ(board.board.GetSlot({-1, 0}), nullptr);
  EXPECT_EQ(board.board.GetSlot({3, 0}), nullptr);
  EXPECT_EQ(board.board.GetSlot({0, 1}), nullptr);
  EXPECT_EQ(board.board.PositionFromIndex(board.board.Index({2, 1})), (IntVector2{2, 1}));
  EXPECT_EQ(board.board.DistanceOutsideBoard({-2, 5}), 4);
  EXPECT_EQ(board.board.DistanceOutsideBoard({2, 1}), 0);
  EXPECT_EQ(board.board.LocalPositionOfCenter({0, 2}), Vector3(-1, 1.5f, 0));
}

TEST_F(BoardTest, MatchesAreCountedForEachMove) {
  Match3Board board;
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
  TestBoard board({"_"});
  ActionManager& queue = board.board.actionManager;
  Timer instant(0), timed(1);
  for (Timer* timer : {&instant, &timed}) timer->lockContainer.NewLock().LockSlot(&board.At(0, 0));
  queue.AddAction(instant);
  queue.AddAction(timed);
  EXPECT_EQ(instant.updates, 1);
  EXPECT_EQ(queue.ActionCount(), 1);
  EXPECT_EQ(board.At(0, 0).LockCount(), 1);
  EXPECT_FALSE(board.board.isBoardFullySettled());
  queue.OnUpdate(1);
  EXPECT_EQ(board.At(0, 0).LockCount(), 0);
  EXPECT_TRUE(board.board.isBoardFullySettled());
}

TEST(ActionManagerTest, WhatAnActionAddsFollowsInTheSamePass) {
  ActionManager queue;
  Timer first(1), second(5), added(5), addedByAnEndedOne(5);
  queue.AddAction(first);
  queue.AddAction(second);
  first.next = &added;  // first ends in the pass that comes
  queue.OnUpdate(1);
  EXPECT_EQ(second.updates, 2);  // not skipped
  EXPECT_EQ(added.updates, 2);   // at once with no time, and then with the others
  EXPECT_EQ(added.time, 1);

  Timer ending(0);
  ending.next = &addedByAnEndedOne;
  queue.AddAction(ending);
  EXPECT_EQ(queue.actions, (std::vector<BoardAction*>{&second, &added, &addedByAnEndedOne}));
}

// Light.

struct Lamp : Referable, SlotLightBehaviour {
  float intensity = 0;
  void SetLight(float light) override { intensity = light; }
};

TEST_F(BoardTest, LightsAddUpAndFade) {
  settings.lightSlotSettings = {.maxIntensity = 2, .fadeOut = {.easeCurve = {0, 0, 1, 1}, .duration = 1}};
  LightSlotComponent light;
  Lamp lamp;
  light.Init(&lamp);
  light.AddLight(1);
  EXPECT_FLOAT_EQ(lamp.intensity, 0.5f);
  light.AddIntensityChange({.delay = 0.5f, .intensityRange = {1, 1}, .duration = 0.25f});
  EXPECT_FLOAT_EQ(lamp.intensity, 0.5f);
  light.OnUpdate(0.5f);
  EXPECT_FLOAT_EQ(lamp.intensity, 0.75f);  // half of the first, all of the second
  light.OnUpdate(0.25f);
  EXPECT_LT(lamp.intensity, 0.25f);
  light.OnUpdate(0.25f);
  EXPECT_EQ(lamp.intensity, 0);
  light.AddLight(9);
  EXPECT_EQ(lamp.intensity, 1);
  EXPECT_EQ(light.intensityChanges.size(), 2u);  // used again

  struct Sun : LightSlotComponent::PermanentLight {
    float GetCurrentIntensity(const LightSlotComponent&) const override { return 1; }
  } sun;
  light.OnUpdate(1);
  light.AddLight(sun);
  light.AddLight(sun);
  EXPECT_FLOAT_EQ(lamp.intensity, 0.5f);
  light.RemoveLight(sun);
  EXPECT_EQ(lamp.intensity, 0);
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
