// What a slot makes of its components and locks.
#include "tests/game/match3/board/BoardFixture.h"

namespace QvMatch3 {
namespace {

// Answers as it is told, and notes what happens to it.
struct Thing : SlotComponent {
  int order;
  SlotDestroyResolution answer;
  bool isSuspendingGravity = false, coversChip = false;
  int hits = 0, neighbourHits = 0;

  explicit Thing(int order, SlotDestroyResolution answer = {}) : order(order), answer(answer) {}

  int sortingOrder() const override { return order; }
  bool isSlotGravitySuspended() const override { return isSuspendingGravity; }
  bool isBlockingChip() const override { return coversChip; }
  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override { return ++hits, answer; }
  SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot&, SlotDestroyParams&) override {
    return ++neighbourHits, answer;
  }
};

TEST_F(BoardTest, ComponentsLieInOrderAndNewOnesBehindTheirEquals) {
  TestBoard board({"_"});
  Slot& slot = board.At(0, 0);
  slot.components.clear();
  Thing low(0), middle(10), second(10), high(100);
  for (Thing* thing : {&middle, &low, &high, &second}) slot.AddComponent(thing);
  EXPECT_EQ(slot.components, (std::vector<SlotComponent*>{&high, &middle, &second, &low}));

  middle.RemoveFromSlot();
  EXPECT_EQ(middle.slot, nullptr);
  EXPECT_EQ(middle.lastConnectedSlot, &slot);
  EXPECT_EQ(slot.components, (std::vector<SlotComponent*>{&high, &second, &low}));
}

TEST_F(BoardTest, ASecondPieceInASlotIsReportedAndKept) {
  TestBoard board({"R"});
  Slot& slot = board.At(0, 0);
  Chip* first = slot.chip();
  Chip* second = board.game.CreateChipInSlot(slot, ChipType::Chip, ItemColor::Blue);
  EXPECT_EQ(Errors(), std::vector<std::string>{"CHIP ADDED TWICE TO SLOT (0,0)"});
  EXPECT_EQ(slot.chip(), first);
  first->RemoveFromSlot();
  EXPECT_EQ(slot.chip(), second);
}

TEST_F(BoardTest, PiecesChangePlacesAlsoWithAnEmptySlot) {
  TestBoard board({"R _ G"});
  Slot::SwitchChips(&board.At(0, 0), &board.At(1, 0), true);
  Slot::SwitchChips(&board.At(1, 0), &board.At(2, 0), true);
  EXPECT_EQ(board.Rows(), Rows({"_ G R"}));
}

TEST_F(BoardTest, AFallingPieceDoesNotEndTheWayDownButABlockerDoes) {
  TestBoard board({"R", "_", "_"});
  board.Step();
  Slot& slot = board.At(0, 1);
  EXPECT_TRUE(slot.isSlotGravitySuspended());
  EXPECT_FALSE(slot.isBlockForGravity());
  Thing blocker(20);
  blocker.isSuspendingGravity = true;
  slot.AddComponent(&blocker);
  EXPECT_TRUE(slot.isBlockForGravity());
}

// Locks.

TEST_F(BoardTest, AGravityLockClosesTheSlotToEverythingThatNeedsItAtRest) {
  TestBoard board({"R"});
  Slot& slot = board.At(0, 0);
  Lock lock{.isSlotGravitySuspended = true};
  lock.LockSlot(&slot);
  lock.LockSlot(&slot);
  EXPECT_EQ(slot.LockCount(), 1);
  EXPECT_TRUE(slot.isSlotSwapSuspended() && slot.isTapToActivateSuspended() &&
              slot.isMoveIntoSlotSuspended() && slot.isBlockForGravity());
  EXPECT_FALSE(slot.isSlotGravitySuspendedByComponent() || slot.isSlotMatchingSuspended());
  lock.Unlock(&slot);
  EXPECT_FALSE(slot.isSlotSwapSuspended());
}

TEST_F(BoardTest, LiftedLocksGoBackToWhereTheyLay) {
  TestBoard board({"_ _ _"});
  LockContainer container;
  Lock& one = container.NewLock();
  Lock& other = container.NewLock();
  one.isAboutToBeDestroyed = true;
  one.LockSlots({&board.At(0, 0), &board.At(1, 0)});
  other.LockSlot(&board.At(1, 0));
  auto counts = [&] {
    std::vector<int> counts;
    for (int x = 0; x < 3; ++x) counts.push_back(board.At(x, 0).LockCount());
    return counts;
  };
  container.UnlockAllAndSaveToTemporaryList();
  EXPECT_EQ(counts(), (std::vector{0, 0, 0}));
  container.LockTemporaryListAndClear();
  EXPECT_EQ(counts(), (std::vector{1, 2, 0}));
  EXPECT_EQ(board.At(1, 0).IsAboutToBeDestroyedLocksCount(), 1);
  container.UnlockAll();
  container.LockTemporaryListAndClear();  // nothing is saved any more
  EXPECT_EQ(counts(), (std::vector{0, 0, 0}));
}

TEST_F(BoardTest, ASetLockLeavesOnlyItsPartners) {
  TestBoard board({"_ _ _"});
  Slot &slot = board.At(0, 0), &partner = board.At(1, 0), &stranger = board.At(2, 0);
  SetLock lock{{&partner}, true};
  slot.AddSetLock(&lock);
  EXPECT_FALSE(slot.isSlotSwipingSuspendedForSlot(partner));
  EXPECT_TRUE(slot.isSlotSwipingSuspendedForSlot(stranger));
  lock.isSwapingSuspended = false;
  EXPECT_FALSE(slot.isSlotSwipingSuspendedForSlot(stranger));
}

// Destruction.

struct Destroy : BoardTest {
  TestBoard board{"_a _", "_  _"};
  Slot& slot = board.At(1, 0);
  SlotDestroyParams params;

  Destroy() { slot.components.clear(); }

  void Put(std::initializer_list<Thing*> things) {
    for (Thing* thing : things) slot.AddComponent(thing);
  }
};

TEST_F(Destroy, AHitGoesDownUntilItIsStopped) {
  Thing top(30), middle(20, {.isDestroyed = true, .stopPropagation = true}), bottom(10);
  Put({&bottom, &middle, &top});
  params.isHavingCarpet = true;
  slot.OnDestroySlot(params);
  slot.OnDestroyNeighbourSlot(board.At(0, 0), params);
  for (auto [thing, hits] : {std::pair{&top, 1}, {&middle, 1}, {&bottom, 0}}) {
    EXPECT_EQ(thing->hits, hits);
    EXPECT_EQ(thing->neighbourHits, hits);
  }
  EXPECT_FALSE(slot.hasCarpet());
}

TEST_F(Destroy, CarpetIsLaidWhereNothingStopsTheHit) {
  params.isHavingCarpet = true;
  slot.OnDestroySlot(params);
  EXPECT_TRUE(slot.hasCarpet());
}

TEST_F(Destroy, ALockedSlotIsNotHit) {
  Thing thing(10);
  Put({&thing});
  Lock lock{.isDestroySuspended = true};
  lock.LockSlot(&slot);
  slot.OnDestroySlot(params);
  EXPECT_EQ(thing.hits, 0);
}

TEST_F(Destroy, ComponentsMaySpareTheNeighbours) {
  Thing thing(10, {.isNeigbourDestroySuspendedForThisChipOnly = true});
  Put({&thing});
  slot.OnDestroySlot(params);
  slot.OnDestroySlot(params);
  EXPECT_EQ(params.slotsWithSuspendCheckNeighbor, std::vector<Slot*>{&slot});
  EXPECT_FALSE(params.isNeigbourDestroySuspended);
  thing.answer = {.isNeigbourDestroySuspended = true};
  slot.OnDestroySlot(params);
  EXPECT_TRUE(params.isNeigbourDestroySuspended);
}

// The blast of a bomb starts with the slot that the bomb was on, before the hit that set it off has ended.
TEST_F(Destroy, WhatLiesBelowAPowerupIsHitOnceWhenItFires) {
  struct Exploding : RecordingHost {
    void Run(const ActionRequest& request) override {
      SlotDestroyParams blast{.isHitByBomb = true};
      board->GetSlot(std::get<ExplosionParams>(request).position)->OnDestroySlot(blast);
    }
  } exploding;
  exploding.board = &board.board;
  slot.game = &exploding;
  Thing slate(5);
  Put({&slate});
  exploding.CreatePowerupInSlot(slot, ChipType::Bomb);
  slot.OnDestroySlot(params);
  EXPECT_EQ(slate.hits, 1);
  slot.OnDestroySlot(params);
  EXPECT_EQ(slate.hits, 2);
}

// The points for a slot depend on what went in it. A tap that a blocker swallowed destroyed nothing.
TEST_F(Destroy, PointsAreAskedForWithTheCountsOfTheSlotButNeverForATap) {
  struct Counting : RecordingHost {
    int blockers = -1;
    void CollectPointsOnSlotDestroy(Slot&, SlotDestroyParams& params) override {
      blockers = params.chipBlockersDestroyed;
    }
  } counting;
  slot.game = &counting;
  Thing ice(20, {.isDestroyed = true});
  ice.coversChip = true;
  Put({&ice});
  params.isFromTap = true;
  slot.OnDestroySlot(params);
  EXPECT_EQ(counting.blockers, -1);
  params.isFromTap = false;
  slot.OnDestroySlot(params);
  EXPECT_EQ(counting.blockers, 1);
  EXPECT_EQ(params.chipBlockersDestroyed, 0);
}

// Leaving the game.

struct SeenThing : Referable, SlotComponentBehavoiour {
  int removed = 0;
  void RemoveFromGame() override { ++removed; }
};

TEST_F(BoardTest, VisualsLeaveWithTheirComponentUnlessAnActionHoldsIt) {
  SeenThing visual;
  Thing thing(0);
  thing.Add(&visual);
  {
    SeenThing destroyed;
    thing.Add(&destroyed);
  }
  SlotComponentLock lock{.isRemoveFromGameDestroySuspended = true};
  thing.AddLock(&lock);
  thing.RemoveFromGame();
  EXPECT_EQ(Errors(), std::vector<std::string>{"REMOVING FROM GAME SOMETHING THAT IS LOCKED!"});
  EXPECT_EQ(visual.removed, 0);
  thing.RemoveLock(&lock);
  thing.RemoveFromGame();
  thing.RemoveFromGame();
  EXPECT_EQ(visual.removed, 1);
}

TEST(PositionIntegrator, TheSpringMovesInStepsOfFixedLength) {
  PositionIntegrator once, often;
  once.SetPosition({1, 0, 0});
  often.SetPosition({1, 0, 0});
  once.Update(0.0401f, 0.1f, 0.2f);
  for (int i = 0; i < 4; ++i) often.Update(0.010025f, 0.1f, 0.2f);
  EXPECT_LT(once.currentPosition.x, 1);
  EXPECT_EQ(once.currentPosition, often.currentPosition);
  EXPECT_NEAR(once.time, 0.0401f - 2 * PositionIntegrator::step, 1e-6f);
}

}  // namespace
}  // namespace QvMatch3
