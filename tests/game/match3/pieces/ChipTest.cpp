// What happens to a piece that is hit.
#include "game/match3/actions/CollectCoinAction.h"
#include "game/match3/actions/CollectGoalAction.h"
#include "game/match3/actions/DestroyActions.h"
#include "game/match3/actions/DiscoBallActions.h"
#include "game/match3/actions/ExplosionActions.h"
#include "game/match3/actions/RocketActions.h"
#include "game/match3/actions/SeekingMissileActions.h"
#include "game/match3/pieces/LayeredBlockers.h"
#include "game/match3/pieces/MonsterElements.h"
#include "game/match3/tuning/Reaches.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

// A slot between two empty ones. Destroying anything takes a second.
struct PieceHit : BoardTest {
  TestGame game{"_ _ _"};

  PieceHit() {
    game.tuning.destroyActionSettings.duration = 1;
    game.tuning.destroyChipActionExplosionSettings.duration = 1;
  }

  Slot& slot() { return game.At(1, 0); }
  Chip& Put(ChipType type, ItemColor color = ItemColor::Unknown, int level = 0) {
    Chip* chip = game.game().pieces.CreateChipInSlot(slot(), type, color);
    chip->itemLevel = level;
    return *chip;
  }
  // The parameters of the only running action.
  template <class Action>
  const typename Action::Params& Only() {
    auto found = game.Running<Action>();
    if (found.size() != 1 || game.board().actionManager.ActionCount() != 1)
      throw std::runtime_error("the hit started something else");
    return found[0]->params;
  }
};

TEST_F(PieceHit, APlainPieceVanishes) {
  Chip& chip = Put(ChipType::Chip, ItemColor::Red);
  slot().OnDestroySlot(game.Hit());
  EXPECT_EQ(Only<DestroyChipAction>().chip, &chip);
  EXPECT_TRUE(slot().isEmpty());
}

TEST_F(PieceHit, AnExplosionThrowsItAway) {
  Put(ChipType::Chip, ItemColor::Red);
  slot().OnDestroySlot(game.Hit({.isHitByBomb = true, .isExplosion = true, .explosionCentre = {2, 0}}));
  EXPECT_EQ(Only<DestroyChipActionExplosion>().bombOriginPostion, (IntVector2{2, 0}));
}

TEST_F(PieceHit, AnExplosionThrowsItFastButShrinksItSlowly) {
  auto& thrown = game.tuning.destroyChipActionExplosionSettings;
  thrown.fromScale = thrown.distance = 1;
  thrown.animationCurve = Curve::Linear(0, 0, 0.5f, 1);
  thrown.useScaleCurve = true;
  const Shown& shown = Put(ChipType::Chip, ItemColor::Red).shown;
  const float start = shown.localPosition.x;
  slot().OnDestroySlot(game.Hit({.isHitByBomb = true, .isExplosion = true, .explosionCentre = {2, 0}}));
  game.Step(0.5f);
  EXPECT_FLOAT_EQ(start - shown.localPosition.x, 1);
  EXPECT_FLOAT_EQ(shown.scalerScale->x, 0.5f);
}

TEST_F(PieceHit, ItFliesToItsGoal) {
  game.Want(ChipType::Chip, ItemColor::Red, 1);
  Put(ChipType::Chip, ItemColor::Red);
  slot().OnDestroySlot(game.Hit());
  EXPECT_EQ(Only<CollectGoalAction>().goal, &game.game().goals.goals[1]);
  EXPECT_EQ(game.Counter(ChipType::Chip, ItemColor::Red).count, 0) << "before it has arrived";
  game.FlowToRest();
  EXPECT_EQ(game.Counter(ChipType::Chip, ItemColor::Red).count, 1);

  Put(ChipType::Chip, ItemColor::Red);
  slot().OnDestroySlot(game.Hit());
  EXPECT_TRUE(Only<DestroyChipAction>().chip) << "the goal is reached";
}

TEST_F(PieceHit, OrIntoThePowerupThatItsMatchMakes) {
  game.Want(ChipType::Chip, ItemColor::Red);
  Chip& chip = Put(ChipType::Chip, ItemColor::Red);
  SlotDestroyParams& match = game.Hit({.isCreatingPowerupFromThisMatch = true});
  slot().OnDestroySlot(match);
  EXPECT_EQ(game.board().actionManager.ActionCount(), 0);
  EXPECT_EQ(match.chipsAvailableForPowerupCreateAnimation, std::vector<Chip*>{&chip});
}

TEST_F(PieceHit, OrToAMonsterThatWantsIt) {
  game.level = LevelFromRows({"_ _ _ *"});
  game.level.monsterElements.elements = {
      {.position = {3, 0}, .size = {1, 1}, .itemColor = ItemColor::Red, .numberToCollect = 1}};
  game.Want(ChipType::Chip, ItemColor::Red);
  Put(ChipType::Chip, ItemColor::Red);
  slot().OnDestroySlot(game.Hit());
  auto& flight = Only<CollectGoalAction>();
  EXPECT_EQ(flight.monsterToFeed, game.board().monsterElements->pieces[0]);
  EXPECT_EQ(flight.goal, nullptr);
}

TEST_F(PieceHit, AFlowerThatItCarriesCountsWhenItsColourDoesNot) {
  game.Want(ChipType::GrowingElementPiece);
  Chip& chip = Put(ChipType::Chip, ItemColor::Red);
  EXPECT_FALSE(slot().isAttachGrowingElementSuspended());
  chip.AttachGrowingElement(game.game().pieces.Show({}, Vector3(0)));
  EXPECT_TRUE(slot().isAttachGrowingElementSuspended());
  CollectItemsGoal* goal = game.Goal(ChipType::GrowingElementPiece);
  EXPECT_TRUE(slot().IsCompatibleWithPickupGoal(goal->chipTypeDef()));
  slot().OnDestroySlot(game.Hit());
  EXPECT_EQ(Only<CollectGoalAction>().goal, goal);
}

TEST_F(PieceHit, CoinsFlyOutOneAfterTheOther) {
  Put(ChipType::Chip, ItemColor::Red).carriesCoins = 3;
  slot().OnDestroySlot(game.Hit());
  std::vector<float> delays;
  for (auto* coin : game.Running<CollectCoinAction>()) delays.push_back(coin->params.delay);
  EXPECT_EQ(delays, (std::vector{0.0f, 0.15f, 0.3f}));
  game.FlowToRest();
  EXPECT_EQ(game.board().currentCoins, 3);
}

// Powerups.

TEST_F(BoardTest, PowerupsFire) {
  auto fire = [](std::string powerup, auto check) {
    TestGame game({powerup});
    game.At(0, 0).OnDestroySlot(game.Hit());
    EXPECT_EQ(game.Rows(), Rows({"_"}));
    check(game);
  };
  fire("@",
       [](TestGame& game) { EXPECT_EQ(game.Running<ExplosionAction>().at(0)->params.reach, Reaches::bomb); });
  fire("-", [](TestGame& game) {
    EXPECT_EQ(game.Running<FlyLineRocketAction>().at(0)->params.rocketType, ChipType::HorizontalRocket);
  });
  fire("|", [](TestGame& game) {
    EXPECT_EQ(game.Running<FlyLineRocketAction>().at(0)->params.rocketType, ChipType::VerticalRocket);
  });
  fire("%", [](TestGame& game) {
    EXPECT_EQ(game.Running<DiscoBallDestroyInstantAction>().at(0)->params.originSlot, &game.At(0, 0));
  });
  fire("!", [](TestGame& game) {  // the missile itself lands at once: this tuning lets none fly
    EXPECT_EQ(game.Running<CrossExplosionAction>().at(0)->params.startPosition, IntVector2::zero);
    EXPECT_EQ(std::ranges::count(game.Heard<SoundNews>(), SFXType::SeekingMissleLand, &SoundNews::sound), 1);
  });
}

TEST_F(PieceHit, ARocketTurnsWhenARocketOfItsKindHitsIt) {
  SlotDestroyParams& hit = game.Hit({.isHitByBomb = true, .bombType = ChipType::HorizontalRocket});
  Put(ChipType::HorizontalRocket);
  slot().OnDestroySlot(hit);
  Put(ChipType::VerticalRocket);
  slot().OnDestroySlot(hit);
  auto rockets = game.Running<FlyLineRocketAction>();
  ASSERT_EQ(rockets.size(), 2u);
  for (auto* rocket : rockets) EXPECT_EQ(rocket->params.rocketType, ChipType::VerticalRocket);
}

TEST_F(BoardTest, SomeHitsFireAPowerupLater) {
  struct Case {
    float activationDelay;
    bool isHitByBomb;
    ChipType bombType;
    std::optional<float> delay;
  };
  for (auto& c : std::initializer_list<Case>{{0.3f, false, ChipType::Chip, 0.3f},
                                             {0.3f, true, ChipType::DiscoBall, 0.3f},
                                             {0, true, ChipType::VerticalRocket, 0.0f},
                                             {0, true, ChipType::DiscoBall, {}},
                                             {0, false, ChipType::Chip, {}}}) {
    TestGame game({"@"});
    game.tuning.generalSettings.waitIfRocketHitsPowerup = true;
    game.At(0, 0).OnDestroySlot(game.Hit(
        {.isHitByBomb = c.isHitByBomb, .bombType = c.bombType, .activationDelay = c.activationDelay}));
    auto waiting = game.Running<DestroyAfterAction>();
    ASSERT_EQ(waiting.size(), c.delay ? 1u : 0u);
    EXPECT_EQ(game.Running<ExplosionAction>().size(), c.delay ? 0u : 1u);
    if (c.delay) EXPECT_EQ(waiting[0]->params.delay, *c.delay);
  }
}

// Otherwise it would hang between two cells, and the next piece would fall onto it.
TEST_F(BoardTest, APowerupThatIsHitWhileItFallsWaitsInItsCell) {
  for (std::string powerup : {"@", "%"}) {
    TestGame game({powerup, "_", "_"});
    game.Flow(TestGame::cellTime / 2);
    const Shown& shown = game.ChipAt(0, 1).shown;
    const Vector3 centre = game.At(0, 1).localPositionOfCenter();
    ASSERT_NE(shown.localPosition, centre);
    game.At(0, 1).OnDestroySlot(game.Hit({.activationDelay = powerup == "@" ? 0.5f : 0}));
    game.Flow();
    EXPECT_EQ(shown.localPosition, centre) << powerup;
  }
}

TEST_F(PieceHit, ATappedPowerupIsAMove) {
  Put(ChipType::Bomb);
  game.game().TapOnSlot({1, 0}, nullptr);
  EXPECT_EQ(game.board().userMovesCount, 1);
  EXPECT_EQ(game.board().currentMoveMatches(), 2) << "the move itself counts as one";
}

// It makes no difference whether the powerup is tapped, or is hit and fires after a delay.
TEST_F(BoardTest, APowerupTakesOneLayerFromWhatLiesBelowIt) {
  for (std::string powerup : {"@", "-", "|", "!", "%"}) {
    for (bool isHeld : {false, true}) {
      SCOPED_TRACE(Concat(powerup, isHeld ? ", held" : ""));
      TestGame game({powerup + "s3 . #l9"});  // a better target for missiles
      game.level.burriedElements.elements = {{.position = {0, 0}, .size = {1, 1}}};
      if (isHeld || powerup == "%") {
        game.At(0, 0).OnDestroySlot(game.Hit({.activationDelay = isHeld ? 0.5f : 0}));
      } else {
        game.game().TapOnSlot({0, 0}, nullptr);
      }
      game.FlowToRest();
      EXPECT_EQ(game.Rows().front().substr(0, 3), "_s2");
    }
  }
}

// Pickups.

TEST_F(PieceHit, APickupGoesLayerByLayerAndSparesWhatLiesBelow) {
  game.Want(ChipType::CookiePickup);
  Put(ChipType::CookiePickup, ItemColor::Unknown, 1);
  slot().AddComponent(game.board().arena.New<SlotColorSlate>(1));
  SlotDestroyParams& hit = game.Hit();
  slot().OnDestroySlot(hit);
  EXPECT_TRUE(hit.isRocketStopped);
  EXPECT_EQ(game.Rows(), Rows({"_ cs _"}));
  slot().OnDestroySlot(hit);
  EXPECT_EQ(Only<CollectGoalAction>().goal, game.Goal(ChipType::CookiePickup));
  EXPECT_EQ(game.Rows(), Rows({"_ _s _"}));
}

TEST_F(PieceHit, MoreMovesAreCollectedAtTheFirstHit) {
  Put(ChipType::MoreMovesChip, ItemColor::Unknown, 2);
  slot().OnDestroySlot(game.Hit());
  game.FlowToRest();
  EXPECT_EQ(game.stage().state.MovesRemaining(), 20 + 3);
}

TEST_F(PieceHit, PickupsReactToWhatHappensBesideThem) {
  struct Case {
    ChipType type;
    SlotDestroyParams hit;
    bool isHit;
  };
  for (auto& c : std::initializer_list<Case>{
           {ChipType::BunnyChip, {}, true},
           {ChipType::BunnyChip, {.isHitByBomb = true}, false},
           {ChipType::BunnyChip, {.isHitByBomb = true, .isBombAllowingNeighbourDestroy = true}, true},
           {ChipType::FallingGingerbreadMan, {}, false},
           {ChipType::Chip, {}, false}}) {
    Chip& chip = Put(c.type);
    slot().OnDestroyNeighbourSlot(game.At(0, 0), game.Hit(c.hit));
    EXPECT_EQ(slot().isEmpty(), c.isHit);
    if (!c.isHit) chip.RemoveFromGame();
  }
}

TEST_F(BoardTest, AGingerbreadManLeavesOnlyAtAnExit) {
  TestGame game({"d", "_", "_e"});
  game.Want(ChipType::FallingGingerbreadMan);
  game.At(0, 2).OnDestroySlot(game.Hit());
  game.FlowToRest();
  EXPECT_EQ(game.Rows(), Rows({"_", "_", "_"}));
  EXPECT_EQ(game.Counter(ChipType::FallingGingerbreadMan).count, 1);
  EXPECT_EQ(game.board().extraFallingChips.PickedUpChipsForTag(0), 1);
}

}  // namespace
}  // namespace QvMatch3
