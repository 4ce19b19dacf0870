// How pieces get from slot to slot in time.
#include "tests/game/match3/board/BoardFixture.h"
#include "tests/game/match3/board/SeenPiece.h"

namespace QvMatch3 {
namespace {

// Time steps that don't fit the 0.125 s of a cell must not slow the fall: what is left over goes into the
// next cell.
TEST_F(BoardTest, AFallTakesTheSameTimeAtEveryFrameRate) {
  for (float step : {0.02f, 0.05f, 0.07f, 0.3f}) {
    TestBoard board({"R", "_", "_", "_", "_", "_", "_"});
    board.Step(0);  // it sets off
    int steps = 0;
    do {
      board.Step(step);
      ++steps;
    } while (board.board.isAnySlotMoving());
    EXPECT_EQ(steps, static_cast<int>(std::ceil(6 * TestBoard::cellTime / step))) << step;
  }
}

struct Motion : BoardTest {
  TestBoard board{"_", "_", "R", "_"};
  Chip& chip = *board.At(0, 1).chip();
  ChipPhysics& physics = chip.motion.physics;

  void Start(float speed, float distance) {
    physics.SetSpeed(speed);
    physics.StartMove(Vector3(0), {0, -distance, 0}, 0, 0);
  }
};

TEST_F(Motion, TimeThatIsNotNeededIsLeftOver) {
  settings.gravitySettings = {.maxVelocity = 10};
  Start(10, 0.5f);
  auto result = physics.OnUpdate(chip, {0, 0.1f});
  EXPECT_TRUE(result.wasTraveling);
  EXPECT_NEAR(result.leftOverDeltaTime, 0.05f, 1e-6f);
  EXPECT_FALSE(physics.isActive);
  EXPECT_FALSE(physics.OnUpdate(chip, {1, 0.05f}).wasTraveling);
}

TEST_F(Motion, OnlyTheFirstAdvanceOfAStepAccelerates) {
  settings.gravitySettings = {.maxVelocity = 100, .gravityRange = {10, 10}, .minVelocityRange = {1, 1}};
  Start(0, 50);
  physics.OnUpdate(chip, {0, 0.1f});
  EXPECT_FLOAT_EQ(physics.velocity.y, 2);  // lifted to 1, then 0.1 s of gravity
  physics.OnUpdate(chip, {1, 0.1f});
  EXPECT_FLOAT_EQ(physics.velocity.y, 2);
}

TEST_F(Motion, PiecesFallFasterHigherUp) {
  settings.gravitySettings = {.maxVelocity = 100, .gravityRange = {10, 50}};
  Start(0, 50);
  physics.OnUpdate(chip, {0, 1});
  EXPECT_FLOAT_EQ(physics.velocity.y, 20);  // a quarter of the way up
}

TEST_F(BoardTest, APieceKeepsItsSpeedAcrossSlots) {
  settings.gravitySettings = {.maxVelocity = 100, .gravityRange = {20, 20}, .minVelocityRange = {2, 2}};
  TestBoard board({"R", "_", "_", "_", "_", "_"});
  Chip& chip = *board.At(0, 5).chip();
  float last = 0;
  board.Step(0);
  while (board.Step(0.05f), board.board.isAnySlotMoving()) {
    EXPECT_FLOAT_EQ(chip.motion.physics.speed(), last == 0 ? 3 : last + 1);
    last = chip.motion.physics.speed();
  }
  EXPECT_GT(last, 8);
}

TEST_F(BoardTest, AFrozenPieceStaysWhereItIs) {
  TestBoard board({"R", "_", "_"});
  board.Step();
  Lock lock{.isChipGravitySuspended = true};
  lock.LockSlot(&board.At(0, 1));
  board.Steps(5);
  EXPECT_EQ(board.Rows(), Rows({"_", "R", "_"}));
  lock.UnlockAll();
  board.Settle();
  EXPECT_EQ(board.Rows(), Rows({"_", "_", "R"}));
}

struct Pipe : Referable, PipeBehaviour {
  std::vector<float> scales;

  void SetScale(float scale) override { scales.push_back(scale); }
  void SetOffsetPosition(Vector3) override {}
  Vector3 exitPosition() const override { return Vector3(0); }
};

TEST_F(BoardTest, APieceIsSeenToPassThePipesOfAPortal) {
  TestBoard board({"R(0 . _)0", "_   . _  "});
  // The way down is closed, so that the piece takes the portal.
  board.At(0, 0).AddComponent(board.board.arena.New<MonsterElementSlotComponent>());
  Pipe in, out;
  SeenPiece seen;
  board.At(0, 1).entrancePipe = &in;
  board.At(2, 1).exitPipe = &out;
  board.At(0, 1).chip()->Add(&seen);

  std::vector<Vector3> places;
  for (int i = 0; i < 4; ++i) {
    board.Step();
    places.push_back(seen.position);
  }
  // One cell down into the pipe, one out of the other, and on.
  EXPECT_EQ(places, (std::vector<Vector3>{{0, 0, 0}, {-1, -0.5f, 0}, {1, 0.5f, 0}, {1, -0.5f, 0}}));
  EXPECT_EQ(in.scales, (std::vector{settings.pipeSettings.pipeScale, 1.0f}));
  EXPECT_EQ(out.scales, in.scales);
  EXPECT_EQ(board.game.particles,
            (std::vector{PositionType::PipeEnterParticle, PositionType::PipeExitParticle}));
}

TEST_F(BoardTest, PowerupsHopOneColumnAfterTheOther) {
  struct Hopping : SeenPiece {
    float height = 0;
    void SetLocalOffsetPosition(Vector3 offset) override { height = offset.y; }
  } seen[3];
  settings.bombJumpSettings = {.offset = {0, 1, 0}, .scale = Vector3(1), .duration = 0.5f, .delayPerX = 0.5f};
  settings.bombJumpSettings.animationCurve = Curve::Linear(0, 1, 1, 0);
  TestBoard board({"@ @ @"});
  for (int x = 0; x < 3; ++x) {
    seen[x].position.x = static_cast<float>(x);
    board.At(x, 0).chip()->Add(&seen[x]);
  }
  std::string order;
  for (int i = 0; i < 40; ++i) {
    board.Step(0.1f);
    for (int x = 0; x < 3; ++x) {
      if (seen[x].height > 0.1f && (order.empty() || order.back() != '0' + x))
        order += static_cast<char>('0' + x);
    }
  }
  EXPECT_EQ(order, "12012");  // the first wave had begun without the first column
}

}  // namespace
}  // namespace QvMatch3
