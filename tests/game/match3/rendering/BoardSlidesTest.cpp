// Boards that slide in and out as a whole.
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "game/match3/rendering/BoardView.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

class BoardSlides : public testing::Test {
 protected:
  SteppedClock clock;
  TestGame game{"R G", "G R"};
  BoardView* view = nullptr;

  BoardSlides() {
    Clock::Use(&clock);
    Object* board = World::Create("Board");
    view = board->Add<BoardView>();
    view->boardContainer = World::Create("Cells", board);
    game.tuning.winScreenInAnimation = {.duration = 1, .offset = {0, 8, 0}, .scale = Vector3(0.5f)};
    game.tuning.winScreenBoardOutAnimation = {
        .duration = 1, .offset = {0, -8, 0}, .scale = Vector3(3), .outCurve = Curve::Linear(0, 0, 1, 1.5f)};
    view->Init(game.game());
    view->FitInto({100, 200, 250, 250});  // 100 units for each cell
  }
  ~BoardSlides() override { Statics::Reset(); }

  void Frame(float seconds) {
    clock.seconds += seconds;
    Clock::BeginFrame();
    World::RunFrame();
  }
  // The centre of the board in the world, and as z the size of a cell there.
  Vector3 Place() const {
    const Vector3 middle = view->ToWorld(Vector3(0));
    return {middle.x, middle.y, view->ToWorld({1, 0, 0}).x - middle.x};
  }
};

TEST_F(BoardSlides, ABoardComesAndGoes) {
  const Vector3 rest{225, 325, 100};
  EXPECT_EQ(Place(), rest);

  view->StartInAnimation();
  EXPECT_EQ(Place(), Vector3(225, 1125, 50));
  Frame(0.0625f);  // a frame counts for at most 0.1 s
  EXPECT_NEAR(Place().y, 1125 - 50, 0.01f);
  for (int i = 0; i < 20; ++i) Frame(0.09f);
  EXPECT_EQ(Place(), rest);

  // Its curve may lead beyond the offset.
  view->StartWinScreenBoardAnimation();
  for (int i = 0; i < 20; ++i) Frame(0.09f);
  EXPECT_EQ(Place(), Vector3(225, 325 - 1200, 100));
}

TEST_F(BoardSlides, OneThatLeavesWhileItComesStartsWhereItIs) {
  view->StartInAnimation();
  for (int i = 0; i < 8; ++i) Frame(0.0625f);
  view->StartWinScreenBoardAnimation();
  EXPECT_EQ(Place(), Vector3(225, 725, 75));
  Frame(0.0625f);
  EXPECT_LT(Place().y, 725);

  // The screen may change its size meanwhile. The next game starts with the board at rest.
  view->FitInto({0, 0, 500, 500});
  EXPECT_NEAR(Place().z, 82.5f, 0.01f);
  view->Init(game.game());
  Frame(0.0625f);
  EXPECT_EQ(Place(), Vector3(250, 250, 110));  // no cell grows larger
}

}  // namespace
}  // namespace QvMatch3
