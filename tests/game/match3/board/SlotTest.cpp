// How a slot combines the answers of its components and locks.
#include "game/match3/actions/CollectPointsAction.h"
#include "game/match3/actions/ExplosionActions.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

// Returns the answers that the test sets, and counts its hits.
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
  TestGame game({"_"});
  Slot& slot = game.At(0, 0);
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
  TestGame game({"R"});
  Slot& slot = game.At(0, 0);
  Chip* first = slot.chip();
  Chip* second = game.game().pieces.CreateChipInSlot(slot, ChipType::Chip, ItemColor::Blue);
  EXPECT_EQ(Errors(), std::vector<std::string>{"CHIP ADDED TWICE TO SLOT (0,0)"});
  EXPECT_EQ(slot.chip(), first);
  first->RemoveFromSlot();
  EXPECT_EQ(slot.chip(), second);
}

TEST_F(BoardTest, PiecesChangePlacesAlsoWithAnEmptySlot) {
  TestGame game({"R _ G"});
  Slot::SwitchChips(&game.At(0, 0), &game.At(1, 0), true);
  Slot::SwitchChips(&game.At(1, 0), &game.At(2, 0), true);
  Slot::SwitchChips(&game.At(1, 0), &game.At(1, 0), true);  // does nothing
  EXPECT_EQ(Errors(), std::vector<std::string>{});
  EXPECT_EQ(game.Rows(), Rows({"_ G R"}));
}

TEST_F(BoardTest, AFallingPieceDoesNotEndTheWayDownButABlockerDoes) {
  TestGame game({"R", "_", "_"});
  game.Flow();
  Slot& slot = game.At(0, 1);
  EXPECT_TRUE(slot.isSlotGravitySuspended());
  EXPECT_FALSE(slot.isBlockForGravity());
  Thing blocker(20);
  blocker.isSuspendingGravity = true;
  slot.AddComponent(&blocker);
  EXPECT_TRUE(slot.isBlockForGravity());
}

// Locks.

TEST_F(BoardTest, AGravityLockClosesTheSlotToEverythingThatNeedsItAtRest) {
  TestGame game({"R"});
  Slot& slot = game.At(0, 0);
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
  TestGame game({"_ _ _"});
  LockContainer container;
  Lock& one = container.NewLock();
  Lock& other = container.NewLock();
  one.isAboutToBeDestroyed = true;
  one.LockSlots({&game.At(0, 0), &game.At(1, 0)});
  other.LockSlot(&game.At(1, 0));
  auto counts = [&] {
    std::vector<int> counts;
    for (int x = 0; x < 3; ++x) counts.push_back(game.At(x, 0).LockCount());
    return counts;
  };
  container.UnlockAllAndSaveToTemporaryList();
  EXPECT_EQ(counts(), (std::vector{0, 0, 0}));
  container.LockTemporaryListAndClear();
  EXPECT_EQ(counts(), (std::vector{1, 2, 0}));
  EXPECT_EQ(game.At(1, 0).IsAboutToBeDestroyedLocksCount(), 1);
  container.UnlockAll();
  container.LockTemporaryListAndClear();  // the list was cleared above, so nothing is locked again
  EXPECT_EQ(counts(), (std::vector{0, 0, 0}));
}

TEST_F(BoardTest, ASetLockLeavesOnlyItsPartners) {
  TestGame game({"_ _ _"});
  Slot &slot = game.At(0, 0), &partner = game.At(1, 0), &stranger = game.At(2, 0);
  SetLock lock{{&partner}, true};
  slot.AddSetLock(&lock);
  EXPECT_FALSE(slot.isSlotSwipingSuspendedForSlot(partner));
  EXPECT_TRUE(slot.isSlotSwipingSuspendedForSlot(stranger));
  lock.isSwapingSuspended = false;
  EXPECT_FALSE(slot.isSlotSwipingSuspendedForSlot(stranger));
}

// Destruction.

struct Destroy : BoardTest {
  TestGame game{"_a _", "_  _"};
  Slot& slot = game.At(1, 0);
  SlotDestroyParams& params = game.Hit();

  void Put(std::initializer_list<Thing*> things) {
    for (Thing* thing : things) slot.AddComponent(thing);
  }
};

TEST_F(Destroy, AHitGoesDownUntilItIsStopped) {
  Thing top(30), middle(20, {.isDestroyed = true, .stopPropagation = true}), bottom(10);
  Put({&bottom, &middle, &top});
  params.isHavingCarpet = true;
  slot.OnDestroySlot(params);
  slot.OnDestroyNeighbourSlot(game.At(0, 0), params);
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

// The blast of a bomb first hits the bomb's own slot, while the hit that set it off is still being handled.
TEST_F(Destroy, WhatLiesBelowAPowerupIsHitOnceWhenItFires) {
  Thing slate(5);
  Put({&slate});
  game.game().pieces.CreatePowerupInSlot(slot, ChipType::Bomb);
  slot.OnDestroySlot(params);
  EXPECT_EQ(game.Running<ExplosionAction>().size(), 1u);
  EXPECT_EQ(slate.hits, 1);
  slot.OnDestroySlot(params);
  EXPECT_EQ(slate.hits, 2);
}

// The points for a slot depend on what was destroyed in it. A tap that a blocker absorbs destroys nothing.
TEST_F(Destroy, PointsAreGivenForWhatWentInTheSlotButNeverForATap) {
  game.tuning.collectPointsActionSettings.enabled = true;
  game.tuning.collectPointsActionSettings.appearDuration = 1;
  auto points = [&] { return game.Running<CollectPointsAction>().size(); };
  Thing ice(20, {.isDestroyed = true});
  Put({&ice});
  slot.OnDestroySlot(params);
  EXPECT_EQ(points(), 0u) << "only blockers that cover a piece earn points";
  ice.coversChip = true;
  params.isFromTap = true;
  slot.OnDestroySlot(params);
  EXPECT_EQ(points(), 0u);
  params.isFromTap = false;
  slot.OnDestroySlot(params);
  EXPECT_EQ(points(), 1u);
  EXPECT_EQ(params.chipBlockersDestroyed, 0);
}

// Leaving the game.

TEST_F(BoardTest, ThingsLeaveTheSightWithTheirComponentUnlessAnActionHoldsIt) {
  TestGame game({"R"});
  Chip& chip = game.ChipAt(0, 0);
  auto isSeen = [&] { return std::ranges::count(game.board().shown.All(), &chip.shown) == 1; };
  SlotComponentLock lock{.isRemoveFromGameDestroySuspended = true};
  chip.AddLock(&lock);
  chip.RemoveFromGame();
  EXPECT_EQ(Errors(), std::vector<std::string>{"REMOVING FROM GAME SOMETHING THAT IS LOCKED!"});
  EXPECT_EQ(game.Rows(), Rows({"_"}));
  EXPECT_TRUE(isSeen());
  chip.RemoveLock(&lock);
  chip.RemoveFromGame();
  chip.RemoveFromGame();
  EXPECT_FALSE(isSeen());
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
