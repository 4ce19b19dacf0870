// What becomes of a piece that is hit.
#include "tests/game/match3/board/BoardFixture.h"

namespace QvMatch3 {
namespace {

struct Hit : BoardTest {
  TestBoard board{"_ _ _"};
  Slot& slot = board.At(1, 0);
  SlotDestroyParams params;
  GoalBase goal;

  Chip& Put(ChipType type, ItemColor color = ItemColor::Unknown, int level = 0) {
    Chip* chip = board.game.CreateChipInSlot(slot, type, color);
    chip->itemLevel = level;
    return *chip;
  }
  void Seek(ChipTypeDef what) {
    goal.what = what;
    board.game.goals = {&goal};
  }
  template <class T>
  T Only() {
    auto found = board.game.Requests<T>();
    EXPECT_EQ(found.size(), 1u);
    EXPECT_EQ(board.game.requests.size(), 1u);
    return found.empty() ? T{} : found[0];
  }
};

TEST_F(Hit, APlainPieceVanishes) {
  Chip& chip = Put(ChipType::Chip, ItemColor::Red);
  slot.OnDestroySlot(params);
  EXPECT_EQ(Only<DestroyChipParams>().chip, &chip);
  EXPECT_TRUE(slot.isEmpty());
}

TEST_F(Hit, AnExplosionThrowsItAway) {
  Put(ChipType::Chip, ItemColor::Red);
  params.isHitByBomb = params.isExplosion = true;
  params.explosionCentre = {2, 0};
  slot.OnDestroySlot(params);
  EXPECT_EQ(Only<DestroyChipExplosionParams>().bombOriginPostion, (IntVector2{2, 0}));
}

TEST_F(Hit, ItFliesToItsGoal) {
  Seek({ChipType::Chip, ItemColor::AnyColor});
  Put(ChipType::Chip, ItemColor::Red);
  slot.OnDestroySlot(params);
  EXPECT_EQ(Only<CollectGoalParams>().goal, &goal);
}

TEST_F(Hit, OrIntoThePowerupThatItsMatchMakes) {
  Seek({ChipType::Chip, ItemColor::Red});
  Chip& chip = Put(ChipType::Chip, ItemColor::Red);
  params.isCreatingPowerupFromThisMatch = true;
  slot.OnDestroySlot(params);
  EXPECT_TRUE(board.game.requests.empty());
  EXPECT_EQ(params.chipsAvailableForPowerupCreateAnimation, std::vector<Chip*>{&chip});
}

TEST_F(Hit, OrToAMonsterThatWantsIt) {
  Seek({ChipType::Chip, ItemColor::Red});
  MonsterElementPieces monster;
  monster.element.itemColor = ItemColor::Red;
  monster.element.numberToCollect = 1;
  board.board.monsterElements->pieces = {&monster};
  Put(ChipType::Chip, ItemColor::Red);
  slot.OnDestroySlot(params);
  auto flight = Only<CollectGoalParams>();
  EXPECT_EQ(flight.monsterToFeed, &monster);
  EXPECT_EQ(flight.goal, nullptr);
}

TEST_F(Hit, AFlowerThatItCarriesCountsWhenItsColourDoesNot) {
  Seek({ChipType::GrowingElementPiece, ItemColor::Uncolored});
  Chip& chip = Put(ChipType::Chip, ItemColor::Red);
  EXPECT_FALSE(slot.isAttachGrowingElementSuspended());
  chip.AttachGrowingElement(nullptr);
  EXPECT_TRUE(slot.isAttachGrowingElementSuspended());
  EXPECT_TRUE(slot.IsCompatibleWithPickupGoal(goal.what));
  slot.OnDestroySlot(params);
  EXPECT_EQ(Only<CollectGoalParams>().goal, &goal);
}

TEST_F(Hit, CoinsFlyOutOneAfterTheOther) {
  Put(ChipType::Chip, ItemColor::Red).carriesCoins = 3;
  slot.OnDestroySlot(params);
  std::vector<float> delays;
  for (auto& coin : board.game.Requests<CollectCoinParams>()) delays.push_back(coin.delay);
  EXPECT_EQ(delays, (std::vector{0.0f, 0.15f, 0.3f}));
}

// Powerups.

TEST_F(Hit, PowerupsFire) {
  for (ChipType type : {ChipType::Bomb, ChipType::HorizontalRocket, ChipType::VerticalRocket,
                        ChipType::DiscoBall, ChipType::SeekingMissle}) {
    Put(type);
    slot.OnDestroySlot(params);
    EXPECT_TRUE(slot.isEmpty());
  }
  EXPECT_EQ(board.game.Requests<ExplosionParams>().at(0).radius, 3);
  EXPECT_EQ(board.game.Requests<FlyLineRocketParams>().at(0).rocketType, ChipType::HorizontalRocket);
  EXPECT_EQ(board.game.Requests<FlyLineRocketParams>().at(1).rocketType, ChipType::VerticalRocket);
  EXPECT_EQ(board.game.Requests<DiscoBallDestroyInstantParams>().at(0).originSlot, &slot);
  EXPECT_TRUE(board.game.Requests<SeekingMissileParams>().at(0).doCrossExplosion);
  EXPECT_EQ(board.game.requests.size(), 5u);
}

TEST_F(Hit, ARocketTurnsWhenARocketOfItsKindHitsIt) {
  params.isHitByBomb = true;
  params.bombType = ChipType::HorizontalRocket;
  Put(ChipType::HorizontalRocket);
  slot.OnDestroySlot(params);
  Put(ChipType::VerticalRocket);
  slot.OnDestroySlot(params);
  for (auto& rocket : board.game.Requests<FlyLineRocketParams>())
    EXPECT_EQ(rocket.rocketType, ChipType::VerticalRocket);
}

TEST_F(Hit, SomeHitsFireAPowerupLater) {
  struct Case {
    float activationDelay;
    bool isHitByBomb;
    ChipType bombType;
    std::optional<float> delay;
  };
  settings.generalSettings.waitIfRocketHitsPowerup = true;
  for (auto& c : std::initializer_list<Case>{{0.3f, false, ChipType::Chip, 0.3f},
                                             {0.3f, true, ChipType::DiscoBall, 0.3f},
                                             {0, true, ChipType::VerticalRocket, 0.0f},
                                             {0, true, ChipType::DiscoBall, {}},
                                             {0, false, ChipType::Chip, {}}}) {
    board.game.requests.clear();
    params = {.isHitByBomb = c.isHitByBomb, .bombType = c.bombType, .activationDelay = c.activationDelay};
    Put(ChipType::Bomb);
    slot.OnDestroySlot(params);
    if (c.delay) {
      EXPECT_EQ(Only<DestroyAfterParams>().delay, c.delay);
    } else {
      Only<ExplosionParams>();
    }
  }
}

TEST_F(Hit, ATappedPowerupIsAMove) {
  Put(ChipType::Bomb);
  params.isFromTap = true;
  slot.OnDestroySlot(params);
  EXPECT_EQ(board.game.userMoves, 1);
  EXPECT_EQ(board.board.currentMoveMatches(), 1);
}

// Pickups.

TEST_F(Hit, APickupGoesLayerByLayerAndSparesWhatLiesBelow) {
  Seek({ChipType::CookiePickup, ItemColor::Red});
  Put(ChipType::CookiePickup, ItemColor::Unknown, 1);
  slot.AddComponent(board.board.arena.New<SlotColorSlate>(1));
  slot.OnDestroySlot(params);
  EXPECT_TRUE(params.isRocketStopped);
  EXPECT_EQ(board.Rows(), Rows({"_ cs _"}));
  slot.OnDestroySlot(params);
  EXPECT_EQ(Only<CollectGoalParams>().goal, &goal);
  EXPECT_EQ(board.Rows(), Rows({"_ _s _"}));
}

TEST_F(Hit, MoreMovesAreCollectedAtTheFirstHit) {
  Put(ChipType::MoreMovesChip, ItemColor::Unknown, 2);
  slot.OnDestroySlot(params);
  EXPECT_EQ(Only<CollectGoalParams>().collectMoreMovesCount, 3);
}

TEST_F(Hit, PickupsReactToWhatHappensBesideThem) {
  struct Case {
    ChipType type;
    SlotDestroyParams params;
    bool isHit;
  };
  for (auto& c : std::initializer_list<Case>{
           {ChipType::BunnyChip, {}, true},
           {ChipType::BunnyChip, {.isHitByBomb = true}, false},
           {ChipType::BunnyChip, {.isHitByBomb = true, .isBombAllowingNeighbourDestroy = true}, true},
           {ChipType::FallingGingerbreadMan, {}, false},
           {ChipType::Chip, {}, false}}) {
    Chip& chip = Put(c.type);
    params = c.params;
    slot.OnDestroyNeighbourSlot(board.At(0, 0), params);
    EXPECT_EQ(slot.isEmpty(), c.isHit);
    chip.RemoveFromGame();
  }
}

TEST_F(BoardTest, AGingerbreadManLeavesOnlyAtAnExit) {
  TestBoard board({"g", "_", "_e"});
  SlotDestroyParams params;
  board.At(0, 2).OnDestroySlot(params);
  board.Settle();
  EXPECT_EQ(board.Rows(), Rows({"_", "_", "_"}));
  EXPECT_EQ(board.game.Requests<CollectGoalParams>().size(), 1u);
  EXPECT_EQ(board.board.extraFallingChips.PickedUpChipsForTag(0), 1);
}

}  // namespace
}  // namespace QvMatch3
