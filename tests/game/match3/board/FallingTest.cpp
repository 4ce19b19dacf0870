// How pieces move from slot to slot over time.
#include "game/match3/pieces/MonsterElements.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

// Time steps that don't fit the 0.125 s per cell must not slow the fall: their rest counts for the next cell.
TEST_F(BoardTest, AFallTakesTheSameTimeAtEveryFrameRate) {
  for (float step : {0.02f, 0.05f, 0.07f, 0.3f}) {
    TestGame game({"R", "_", "_", "_", "_", "_", "_"});
    game.Flow(0);  // the piece starts to fall
    int steps = 0;
    do {
      game.Flow(step);
      ++steps;
    } while (game.board().isAnySlotMoving());
    EXPECT_EQ(steps, static_cast<int>(std::ceil(6 * TestGame::cellTime / step))) << step;
  }
}

struct Motion : BoardTest {
  TestGame game{"_", "_", "R", "_"};
  Chip& chip = game.ChipAt(0, 1);
  ChipPhysics& physics = chip.motion.physics;

  void Start(float speed, float distance) {
    physics.SetSpeed(speed);
    physics.StartMove(Vector3(0), {0, -distance, 0}, 0, 0);
  }
};

TEST_F(Motion, TimeThatIsNotNeededIsLeftOver) {
  game.tuning.gravitySettings = {.maxVelocity = 10};
  Start(10, 0.5f);
  auto result = physics.OnUpdate(chip, {0, 0.1f});
  EXPECT_TRUE(result.wasTraveling);
  EXPECT_NEAR(result.leftOverDeltaTime, 0.05f, 1e-6f);
  EXPECT_FALSE(physics.isActive);
  EXPECT_FALSE(physics.OnUpdate(chip, {1, 0.05f}).wasTraveling);
}

TEST_F(Motion, OnlyTheFirstAdvanceOfAStepAccelerates) {
  game.tuning.gravitySettings = {.maxVelocity = 100, .gravityRange = {10, 10}, .minVelocityRange = {1, 1}};
  Start(0, 50);
  physics.OnUpdate(chip, {0, 0.1f});
  EXPECT_FLOAT_EQ(physics.velocity.y, 2);  // lifted to 1, then 0.1 s of gravity
  physics.OnUpdate(chip, {1, 0.1f});
  EXPECT_FLOAT_EQ(physics.velocity.y, 2);
}

TEST_F(Motion, PiecesFallFasterHigherUp) {
  game.tuning.gravitySettings = {.maxVelocity = 100, .gravityRange = {10, 50}};
  Start(0, 50);
  physics.OnUpdate(chip, {0, 1});
  EXPECT_FLOAT_EQ(physics.velocity.y, 20);  // a quarter of the way up
}

TEST_F(BoardTest, APieceKeepsItsSpeedAcrossSlots) {
  TestGame game({"R", "_", "_", "_", "_", "_"});
  game.tuning.gravitySettings = {.maxVelocity = 100, .gravityRange = {20, 20}, .minVelocityRange = {2, 2}};
  Chip& chip = game.ChipAt(0, 5);
  float last = 0;
  game.Flow(0);
  while (game.Flow(0.05f), game.board().isAnySlotMoving()) {
    EXPECT_FLOAT_EQ(chip.motion.physics.speed(), last == 0 ? 3 : last + 1);
    last = chip.motion.physics.speed();
  }
  EXPECT_GT(last, 8);
}

TEST_F(BoardTest, NewPiecesFollowEachOtherWithoutAGap) {
  for (float step : {1 / 60.0f, 1 / 30.0f}) {
    TestGame game({"_+", "_", "_", "_", "_", "_", "_"});
    game.tuning.gravitySettings = {.maxVelocity = 13, .gravityRange = {30, 40}, .minVelocityRange = {3, 10}};
    float widest = 0;
    int most = 1000;
    do {
      ASSERT_GT(--most, 0);
      game.Flow(step);
      for (int y = 0; y < 6; ++y) {
        const Chip* chip = game.At(0, y).chip();
        const Chip* next = game.At(0, y + 1).chip();
        if (chip && next)
          widest = std::max(widest, next->shown.localPosition.y - chip->shown.localPosition.y);
      }
    } while (game.board().isAnySlotMoving() || !game.At(0, 6).chip());
    EXPECT_LT(widest, 1.1f) << step;
  }
}

// A generator that pushes pieces to both sides creates a piece directly in its cell when the piece stays
// there, even if other pieces pass through the cell.
TEST_F(BoardTest, ANewPieceThatNeedNotFallStandsInItsCell) {
  LevelDefinition level = LevelFromRows({"_ _ _+", "_ _ _ ", "_ _ _+", "_ _ _ "});
  level.GetSlot({2, 1})->gravitySettings = {.down = false, .left = true, .right = true};
  TestGame game(level);
  game.Flows(200, 1 / 60.0f);
  ASSERT_TRUE(game.At(2, 1).chip());
  EXPECT_EQ(game.ChipAt(2, 1).shown.localPosition, game.At(2, 1).localPositionOfCenter());
}

TEST_F(BoardTest, AFrozenPieceStaysWhereItIs) {
  TestGame game({"R", "_", "_"});
  game.Flow();
  Lock lock{.isChipGravitySuspended = true};
  lock.LockSlot(&game.At(0, 1));
  game.Flows(5);
  EXPECT_EQ(game.Rows(), Rows({"_", "R", "_"}));
  lock.UnlockAll();
  game.FlowToRest();
  EXPECT_EQ(game.Rows(), Rows({"_", "_", "R"}));
}

TEST_F(BoardTest, APieceIsSeenToPassThePipesOfAPortal) {
  TestGame game({"R(0 . _)0", "_   . _  "});
  // The way down is closed, so that the piece takes the portal.
  game.At(0, 0).AddComponent(game.board().arena.New<MonsterElementSlotComponent>());
  const Shown &seen = game.ChipAt(0, 1).shown, &in = *game.At(0, 1).entrancePipe,
              &out = *game.At(2, 1).exitPipe;

  std::vector<std::string> moments;
  const Vector3 wide(game.tuning.pipeSettings.pipeScale);
  for (int i = 0; i < 8; ++i) {
    game.Flow(TestGame::cellTime / 2);
    moments.push_back(Concat(seen.localPosition.x, " ", seen.localPosition.y,
                             in.localScale == wide ? ", way in" : "",
                             out.localScale == wide ? ", way out" : "", seen.resets ? ", put there" : ""));
  }
  // One cell down into the first pipe, one cell out of the second, and on.
  EXPECT_EQ(moments, (std::vector<std::string>{"-1 0.5", "-1 0, way in", "-1 -0.5", "1 1, way out, put there",
                                               "1 0.5, put there", "1 0, put there", "1 -0.5, put there",
                                               "1 -0.5, put there"}));
  std::vector<PositionType> effects;
  for (const EffectNews& effect : game.Heard<EffectNews>()) effects.push_back(effect.kind.positionType);
  EXPECT_EQ(effects, (std::vector{PositionType::PipeEnterParticle, PositionType::PipeExitParticle}));
}

TEST_F(BoardTest, PowerupsHopOneColumnAfterTheOther) {
  TestGame game({"@ @ @"});
  ChipJumpSettings& hop = game.tuning.bombJumpSettings;
  hop = {.offset = {0, 1, 0}, .scale = Vector3(1), .duration = 0.5f, .delayPerX = 0.5f};
  hop.animationCurve = Curve::Linear(0, 1, 1, 0);
  for (int x = 0; x < 3; ++x) game.ChipAt(x, 0).shown.localPosition.x = static_cast<float>(x);
  std::string order;
  for (int i = 0; i < 40; ++i) {
    game.Flow(0.1f);
    for (int x = 0; x < 3; ++x) {
      if (game.ChipAt(x, 0).shown.localOffsetPosition.y > 0.1f && (order.empty() || order.back() != '0' + x))
        order += static_cast<char>('0' + x);
    }
  }
  EXPECT_EQ(order, "12012");  // the first wave had begun without the first column
}

}  // namespace
}  // namespace QvMatch3
