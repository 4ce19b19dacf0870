// What rockets, blasts, missiles and hammers hit, and when. Rocks show it best: they stay where they are and
// lose a layer with each hit.
#include <gtest/gtest.h>

#include "game/match3/actions/ExplosionActions.h"
#include "game/match3/actions/HammerHitAction.h"
#include "game/match3/actions/PlacePowerupAction.h"
#include "game/match3/actions/RocketActions.h"
#include "game/match3/actions/SeekingMissileActions.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

constexpr float frame = 1 / 60.0f;

// Runs the game until no action is left. Then no slot may be locked, and nothing may still be in flight.
void Finish(TestGame& game, float time = frame) {
  for (int steps = 0; game.board().actionManager.ActionCount() > 0; ++steps) {
    ASSERT_LT(steps, 600) << "an action does not end";
    game.Step(time);
  }
  for (const Slot* slot : game.board().sortedSlotsUpdateList) EXPECT_EQ(slot->LockCount(), 0);
  for (const Shown* shown : game.board().shown.All()) {
    EXPECT_NE(shown->look.pieceType, PieceType::RocketPiece);
    EXPECT_NE(shown->look.pieceType, PieceType::SeekingMissile);
    EXPECT_NE(shown->look.pieceType, PieceType::HammerAnimation);
  }
  EXPECT_TRUE(game.board().bolts.empty());
}

struct Case {
  const char* name;
  std::vector<std::string> before;
  void (*act)(Match3Game&);
  std::vector<std::string> after;
};

const std::vector<std::string> rocks(5, "#l3 #l3 #l3 #l3 #l3");

const Case cases[] = {
    {"a rocket hits each slot of its row once",
     rocks,
     [](Match3Game& game) { game.Start<FlyLineRocketAction>({.position = {1, 3}, .prelock = true}); },
     {"#l3 #l3 #l3 #l3 #l3", "#l2 #l2 #l2 #l2 #l2", "#l3 #l3 #l3 #l3 #l3", "#l3 #l3 #l3 #l3 #l3",
      "#l3 #l3 #l3 #l3 #l3"}},
    {"a rocket flies over holes, and stops at a cookie",
     {"#l2", "cl2", "#l2", ".", "#l2", "#l2"},
     [](Match3Game& game) {
       game.Start<FlyLineRocketAction>(
           {.position = {0, 1}, .rocketType = ChipType::VerticalRocket, .prelock = true});
     },
     {"#l2", "c", "#", ".", "#", "#"}},
    {"also to the left",
     {"#l2 cl2 #l2 #l2 #l2"},
     [](Match3Game& game) { game.Start<FlyLineRocketAction>({.position = {4, 0}, .prelock = true}); },
     {"#l2 c # # #"}},
    {"a rocket takes carpet along",
     {"R G Ba Y R"},
     [](Match3Game& game) { game.Start<FlyLineRocketAction>({.position = {2, 0}, .prelock = true}); },
     {"_a _a _a _a _a"}},
    {"from where it meets it",
     {"R G Ba Y R"},
     [](Match3Game& game) { game.Start<FlyLineRocketAction>({.position = {0, 0}, .prelock = true}); },
     {"_ _ _a _a _a"}},
    {"three rows and three columns cross",
     rocks,
     [](Match3Game& game) {
       game.Start<FlyCrossRocketAction>({.originPosition = {2, 2},
                                         .rows = 3,
                                         .columns = 3,
                                         .prelockAll = true,
                                         .useDelayBetweenRowsAndColumns = true});
     },
     {"#l3 #l2 #l2 #l2 #l3", "#l2 # # # #l2", "#l2 # # # #l2", "#l2 # # # #l2", "#l3 #l2 #l2 #l2 #l3"}},
    {"those beyond the edge are left out",
     rocks,
     [](Match3Game& game) {
       game.Start<FlyCrossRocketAction>({.originPosition = {0, 0}, .rows = 3, .columns = 3});
     },
     {"#l2 #l2 #l3 #l3 #l3", "#l2 #l2 #l3 #l3 #l3", "#l2 #l2 #l3 #l3 #l3", "# # #l2 #l2 #l2",
      "# # #l2 #l2 #l2"}},
    {"a bomb hits a diamond",
     rocks,
     [](Match3Game& game) {
       game.Start<ExplosionAction>({.position = {1, 2}, .reach = 2, .isUsingBombAreaOfEffect = true});
     },
     {"#l3 #l2 #l3 #l3 #l3", "#l2 #l2 #l2 #l3 #l3", "#l2 #l2 #l2 #l2 #l3", "#l2 #l2 #l2 #l3 #l3",
      "#l3 #l2 #l3 #l3 #l3"}},
    {"two bombs hit a square",
     rocks,
     [](Match3Game& game) { game.Start<ExplosionAction>({.position = {4, 4}, .reach = 3}); },
     {"#l3 #l2 #l2 #l2 #l2", "#l3 #l2 #l2 #l2 #l2", "#l3 #l2 #l2 #l2 #l2", "#l3 #l2 #l2 #l2 #l2",
      "#l3 #l3 #l3 #l3 #l3"}},
    {"a hammer spares what is beside",
     {"Rx G Bx"},
     [](Match3Game& game) { game.Start<HammerHitAction>({.targetSlot = game.GetSlot({1, 0})}); },
     {"Rx _ Bx"}},
    {"a power hammer takes the row and the column",
     rocks,
     [](Match3Game& game) {
       game.Start<HammerHitAction>({.targetSlot = game.GetSlot({3, 1}), .isPowerHammer = true});
     },
     {"#l3 #l3 #l3 #l2 #l3", "#l3 #l3 #l3 #l2 #l3", "#l3 #l3 #l3 #l2 #l3", "#l2 #l2 #l2 # #l2",
      "#l3 #l3 #l3 #l2 #l3"}},
    {"a missile hits a cross at its start, and its target",
     {"#l2 #l2 #l2 #l2", "#l2 #l2 #l2 #l2", "#l2 #l2 #l2 #l8"},
     [](Match3Game& game) {
       game.Start<SeekingMissileAction>({.startSlot = game.GetSlot({0, 1}), .doCrossExplosion = true});
     },
     {"# #l2 #l2 #l2", "# # #l2 #l2", "# #l2 #l2 #l7"}},
    {"three missiles hit only one cross",
     {"#l2 #l2 #l2 #l2", "#l2 #l2 #l2 #l2", "#l2 #l2 #l2 #l8"},
     [](Match3Game& game) { game.Start<ComboSeekingMissileAction>({.startSlot = game.GetSlot({0, 1})}); },
     {"# #l2 #l2 #l2", "# # #l2 #l2", "# #l2 #l2 #l5"}},
    {"a missile carries a bomb",
     {"#l2 #l2 #l2 #l2", "#l2 #l2 #l2 #l2", "#l2 #l2 #l2 #l8"},
     [](Match3Game& game) {
       game.Start<SeekingMissileAction>({.startSlot = game.GetSlot({0, 1}), .otherChipType = ChipType::Bomb});
     },
     {"#l2 #l2 #l2 #", "#l2 #l2 # #", "#l2 # # #l7"}},
    {"a missile carries a rocket",
     {"#l2 #l2 #l2 #l2", "#l2 #l2 #l2 #l2", "#l2 #l2 #l2 #l8"},
     [](Match3Game& game) {
       game.Start<SeekingMissileAction>(
           {.startSlot = game.GetSlot({0, 1}), .otherChipType = ChipType::VerticalRocket});
     },
     {"#l2 #l2 #l2 #", "#l2 #l2 #l2 #", "#l2 #l2 #l2 #l7"}},
};

// At normal frame rates, and in one step so long that everything arrives in it.
TEST(PowerupEffects, HitWhatTheyReach) {
  for (const Case& c : cases) {
    for (float time : {frame, 1 / 20.0f, 166.0f}) {
      SCOPED_TRACE(Concat(c.name, ", in steps of ", time, " s"));
      TestGame game(LevelFromRows(c.before));
      FlyRocketPieceActionSettings& rocket = game.tuning.flyRocketPieceSettings;
      rocket.speedRange = {9, 22};
      rocket.additionalTimeToKeepLock = 0.1f;
      rocket.putBoltOnLastSlot = true;
      SeekingMissileActionSettings& missile = game.tuning.seekingMissileSettings;
      missile.bigRadiusNormalized = 0.8f;
      missile.radiusRatio = 0.6f;
      missile.bigExitDistanceRange = {0.25f, 0.5f};
      missile.bigCircleAccelerationCurve.range = {0.3f, 0.3f};
      c.act(game.game());
      Finish(game, time);
      EXPECT_EQ(game.Rows(), Rows(c.after));
    }
  }
}

TEST(PowerupEffects, ARocketWaitsByTheFramesTime) {
  TestGame game({"#l2 #l2 #l2"});
  game.params.timeScale = 100;
  game.tuning.flyRocketPieceSettings.initialDelay = 0.5f;
  game.game().Start<FlyLineRocketAction>({.position = {1, 0}});
  game.Steps(20, frame);
  EXPECT_EQ(game.Rows(), Rows({"#l2 #l2 #l2"}));
  game.Steps(15, frame);
  EXPECT_EQ(game.Rows(), Rows({"# # #"}));
}

TEST(PowerupEffects, BothHalvesOfARocketAreSeenOnTheirWay) {
  TestGame game({"#l2 #l2 #l2"});
  game.game().Start<FlyLineRocketAction>({.position = {1, 0}});
  game.Steps(6, frame);
  std::vector<float> ways;
  for (const Shown* shown : game.board().shown.All()) {
    if (shown->look.pieceType != PieceType::RocketPiece) continue;
    ways.push_back(shown->localPosition.x * static_cast<float>(shown->look.direction.x));
  }
  ASSERT_EQ(ways.size(), 2u);
  EXPECT_GT(ways[0], 0);
  EXPECT_FLOAT_EQ(ways[0], ways[1]);
}

TEST(PowerupEffects, ABlastGrowsAndKeepsItsSlotsFree) {
  TestGame game({"u", "B", "R", "#l2"});
  game.tuning.explosionSettings.delay = 0.5f;
  game.game().Start<ExplosionAction>({.position = {0, 1}, .reach = 1});
  game.Steps(24, frame);
  EXPECT_EQ(game.Rows(), Rows({"u", "B", "_", "#l2"}));
  game.Steps(60, frame);
  EXPECT_EQ(game.Rows(), Rows({"_", "_", "u", "#"}));
}

TEST(PowerupEffects, AHammerKeepsThePlayerWaitingUntilItStrikes) {
  TestGame game({"R G"});
  game.tuning.hammerHitSettings = {.timeWhenHammerHit = 0.4f, .duration = 1};
  game.game().Start<HammerHitAction>({.targetSlot = &game.At(0, 0)});
  game.Steps(20, frame);
  EXPECT_EQ(game.Rows(), Rows({"R G"}));
  EXPECT_TRUE(game.game().isUserInteractionSuspended());
  game.Steps(10, frame);
  EXPECT_EQ(game.Rows(), Rows({"_ G"}));
  EXPECT_FALSE(game.game().isUserInteractionSuspended());
  EXPECT_EQ(game.Running<HammerHitAction>().size(), 1u);
  Finish(game);
}

// Pieces fall while the hammer swings.
TEST(PowerupEffects, AHammerThatWouldBeInVainIsNotUsed) {
  struct Case {
    const char* what;
    std::function<void(TestGame&)> meanwhile;
    std::vector<std::string> hammered, powerHammered;
  };
  for (auto& [what, meanwhile, hammered, powerHammered] :
       {Case{"all is as it was", [](TestGame&) {}, {"Y P", "_ G"}, {"_ P", "_ _"}},
        Case{"its piece has gone",
             [](TestGame& game) { game.ChipAt(0, 0).RemoveFromGame(); },
             {},
             {"_ P", "_ _"}},
        Case{"another piece is there",
             [](TestGame& game) { Slot::SwitchChips(&game.At(0, 0), &game.At(1, 1), true); },
             {},
             {"_ R", "_ _"}},
        Case{"the last goal is reached",
             [](TestGame& game) { game.Counter(ChipType::BunnyChip).count = 100; },
             {},
             {}}}) {
    for (bool isPowerHammer : {false, true}) {
      SCOPED_TRACE(Concat(what, isPowerHammer ? ", power hammer" : ""));
      TestGame game({"Y P", "R G"});
      game.level.slots[2].gravitySettings = game.level.slots[3].gravitySettings = {.down = false};
      game.tuning.hammerHitSettings = {.timeWhenHammerHit = 0.4f, .duration = 1};
      game.game().PlaceHammer(isPowerHammer, game.At(0, 0));
      game.Steps(10, frame);
      meanwhile(game);
      const std::vector<std::string> before = game.Rows();
      Finish(game);
      const auto& after = isPowerHammer ? powerHammered : hammered;
      EXPECT_EQ(game.Rows(), after.empty() ? before : Rows(after));
      EXPECT_EQ(game.stage().state.wasPlayed(), !after.empty());
    }
  }
}

// Hats also throw powerups while the pieces on the board are moving.
TEST(PowerupEffects, PowerupsArePlacedWhereTheyCanBeUsed) {
  for (bool isMoving : {false, true}) {
    std::vector<std::string> places;
    for (const char* cell : {"R", "_", "@", "Ri", "Rx", "h", "h@", "&", "~", "#", "u", "c", "d"}) {
      TestGame game({cell});
      Lock lock{.isSlotMatchingSuspended = isMoving};
      lock.LockSlot(&game.At(0, 0));
      if (PlacePowerupAction::GetSlotThatCanBeReplacedWithPowerup(game.game(), ChipType::Bomb))
        places.push_back(cell);
    }
    EXPECT_EQ(places, (std::vector<std::string>{"R", "_", "@"})) << (isMoving ? "moving" : "at rest");
  }
}

}  // namespace
}  // namespace QvMatch3
