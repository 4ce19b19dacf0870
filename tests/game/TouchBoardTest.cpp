// How a board reacts to fingers with the authored tuning, frame by frame, through the window's own events.
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "game/match3/pieces/Chip.h"
#include "tests/game/LevelInWindow.h"
#include "tests/game/WholeGame.h"
#include "tests/support/BoardText.h"

namespace QvMatch3 {
namespace {

const std::vector<std::string> cells{"-  G B Y P",  //
                                     "G  B Y P B",  //
                                     "B  R R G Y",  // the red piece below matches here
                                     "Y  P G R P",  //
                                     "Pn Y B | @"};

class TouchBoard : public WholeGame {
 protected:
  static constexpr int patience = 12;  // frames: 0.2 s

  LevelInWindow& Open() {
    level_.reset();
    level_.emplace(LevelInWindow::Drawn(cells));
    level_->person.Wait(0.3);
    return *level_;
  }

  // Counts the frames from the one that receives the finger's event to the one that counts the next move.
  int FramesToMove() {
    const int moves = level_->board().userMovesCount;
    level_->person.Frame();
    int frames = 0;
    while (level_->board().userMovesCount == moves && frames < 300) level_->person.Frame(), ++frames;
    return frames;
  }

  void ExpectAtRest(int moves) {
    LevelInWindow& level = *level_;
    ASSERT_TRUE(level.person.WaitUntil([&] { return level.board().isBoardSettled; }));
    level.person.Wait(0.5);
    EXPECT_EQ(level.board().userMovesCount, moves);
    EXPECT_TRUE(level.board().bolts.empty());
    for (const Slot* slot : level.board().sortedSlotsUpdateList) {
      EXPECT_EQ(slot->LockCount(), 0) << slot->position.ToString();
    }
  }

 private:
  std::optional<LevelInWindow> level_;
};

TEST_F(TouchBoard, APieceAnswersInTheFrameInWhichItIsPressed) {
  LevelInWindow& level = Open();
  auto draws = [&] {
    level.person.Frame();
    return level.person.app().renderer().counts().drawCalls;
  };
  EXPECT_EQ(draws(), 0);
  level.person.Press(level.PlaceOf({1, 1}));
  EXPECT_GT(draws(), 0);
  EXPECT_GT(level.board().GetSlot({1, 1})->chip()->shown.brightness, 1);
}

TEST_F(TouchBoard, WhatAFingerDoesIsHeard) {
  LevelInWindow& level = Open();
  auto sources = [] { return World::Find("Sound")->children().size(); };
  const size_t before = sources();
  level.person.Press(level.PlaceOf({4, 0}));
  level.person.Frame();
  EXPECT_GT(sources(), before);
}

TEST_F(TouchBoard, ADragPastHalfACellIsASwapAlthoughTheFingerStays) {
  LevelInWindow& level = Open();
  level.person.Press(level.PlaceOf({3, 1}));
  level.person.Frame();
  level.person.MoveTo(level.PlaceOf(Vector2(3, 1.45f)));
  level.person.Frame();
  EXPECT_EQ(level.board().GetSlot({3, 1})->chip()->itemColor, ItemColor::Red);
  level.person.MoveTo(level.PlaceOf(Vector2(3, 1.55f)));
  level.person.Frame();
  EXPECT_EQ(level.board().GetSlot({3, 2})->chip()->itemColor, ItemColor::Red);
  EXPECT_EQ(level.board().userMovesCount, 0);
  EXPECT_LE(FramesToMove(), patience);
  ExpectAtRest(1);
}

TEST_F(TouchBoard, ADragMayBeMeasuredByTheScreenInPlaceOfTheCells) {
  PlayerInputSettings& input = Match3Settings::instance()->playerInputSettings;
  input.useUISizeToSwitch = true;
  input.uiSizeToSwitch = 30;
  LevelInWindow& level = Open();
  const Vector2 press = level.PlaceOf({3, 1});
  level.person.Press(press);
  level.person.Frame();
  level.person.MoveTo(press + Vector2(0, 24));
  level.person.Frame();
  EXPECT_EQ(level.board().GetSlot({3, 1})->chip()->itemColor, ItemColor::Red);
  level.person.MoveTo(press + Vector2(0, 36));
  level.person.Frame();
  EXPECT_EQ(level.board().GetSlot({3, 2})->chip()->itemColor, ItemColor::Red);
}

TEST_F(TouchBoard, AReleaseActsSoon) {
  struct Case {
    const char* what;
    Vector2 from, to;
  };
  for (const Case& one :
       {Case{"a match", {3, 1}, {3, 2}}, Case{"a bomb", {4, 0}, {4, 0}}, Case{"a rocket", {0, 4}, {0, 4}},
        Case{"a rocket moves", {0, 4}, {1, 4}}, Case{"two powerups", {3, 0}, {4, 0}}}) {
    SCOPED_TRACE(one.what);
    LevelInWindow& level = Open();
    level.person.Press(level.PlaceOf(one.from));
    level.person.Frame();
    level.person.Release(level.PlaceOf(one.to));
    EXPECT_LE(FramesToMove(), patience);
    ExpectAtRest(1);
  }
}

TEST_F(TouchBoard, ASecondFingerWaitsForTheFirst) {
  LevelInWindow& level = Open();
  Person& person = level.person;
  person.Finger(SDL_FINGERDOWN, 50, level.PlaceOf({3, 1}));
  person.Frame();
  person.Finger(SDL_FINGERDOWN, 20, level.PlaceOf({4, 0}));
  person.Frame();
  person.Finger(SDL_FINGERUP, 20, level.PlaceOf({4, 0}));
  person.Wait(0.3);
  EXPECT_EQ(level.board().userMovesCount, 0);
  person.Finger(SDL_FINGERMOTION, 50, level.PlaceOf({3, 2}));
  EXPECT_LE(FramesToMove(), patience);

  // The first finger's move is made although it is still down, so another finger can make the next one.
  person.Finger(SDL_FINGERDOWN, 20, level.PlaceOf({4, 0}));
  person.Frame();
  person.Finger(SDL_FINGERUP, 20, level.PlaceOf({4, 0}));
  EXPECT_LE(FramesToMove(), patience);
  ExpectAtRest(2);
}

TEST_F(TouchBoard, AFingerThatLeavesTheBoardLeavesNothingBehind) {
  LevelInWindow& level = Open();
  level.person.Drag(level.PlaceOf({0, 2}), {-200, 500});
  level.person.Drag(level.PlaceOf({2, 0}), level.PlaceOf({2, -30}), 1);
  ExpectAtRest(0);
}

TEST_F(TouchBoard, APressDuringACascadeIsAMoveOfItsOwn) {
  LevelInWindow& level = Open();
  level.person.Drag(level.PlaceOf({3, 1}), level.PlaceOf({3, 2}), 3);
  ASSERT_TRUE(level.person.WaitUntil([&] { return level.board().isAnySlotMoving(); }, 1));
  level.person.Tap(level.PlaceOf({4, 0}));
  EXPECT_LE(FramesToMove(), patience);
  ExpectAtRest(2);
}

TEST_F(TouchBoard, NothingIsSwappedWithAPieceUnderANet) {
  LevelInWindow& level = Open();
  const auto before = RowsOfBoard(level.board());
  level.person.Drag(level.PlaceOf({1, 0}), level.PlaceOf({0, 0}));
  level.person.Drag(level.PlaceOf({0, 0}), level.PlaceOf({0, 1}));
  ExpectAtRest(0);
  EXPECT_EQ(RowsOfBoard(level.board()), before);
}

TEST_F(TouchBoard, ATouchEndsWithTheFocusOfTheWindow) {
  LevelInWindow& level = Open();
  const engine::Vector2 bomb = level.PlaceOf({4, 0}), elsewhere = level.PlaceOf({1, 3});
  level.person.Press(bomb);
  level.person.Wait(0.3);
  level.person.TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
  level.person.Frame();
  EXPECT_FALSE(level.game().isInputActive);
  level.person.Release(bomb);
  ExpectAtRest(0);

  // If the system never reports a release, the next press must not become a drag from the old place.
  level.person.Press(bomb);
  level.person.Frame();
  level.person.Press(elsewhere);
  level.person.Wait(0.1);
  level.person.Release(elsewhere);
  ExpectAtRest(0);
}

// Random touches at any moment, in frames of any length. Afterwards the board still works.
TEST_F(TouchBoard, WildHandsLeaveABoardThatStillWorks) {
  LevelInWindow& level = Open();
  engine::Random random(3);
  auto draw = [&](int count) { return random.Range(0, count); };
  engine::Vector2 place{0};
  for (int i = 0; i < 600; ++i) {
    if (draw(2)) place = level.PlaceOf(Vector2(random.Range(-1.5f, 5.5f), random.Range(-1.5f, 5.5f)));
    const int finger = draw(3);
    switch (draw(9)) {
      case 0:
        level.person.TellWindow(draw(2) ? SDL_WINDOWEVENT_FOCUS_LOST : SDL_WINDOWEVENT_FOCUS_GAINED);
        break;
      case 1:
        level.person.Press(place);
        break;
      case 2:
        level.person.Release(place);
        break;
      case 3:
      case 4:
        level.person.Finger(SDL_FINGERDOWN, finger, place);
        break;
      case 5:
        level.person.Finger(SDL_FINGERUP, finger, place);
        break;
      default:
        level.person.MoveTo(place);
        level.person.Finger(SDL_FINGERMOTION, finger, place);
    }
    if (draw(3)) continue;
    level.person.clock.seconds += random.Range(0.0f, draw(4) ? 0.03f : 0.4f);
    level.person.app().Frame();
  }
  for (int finger = 0; finger < 3; ++finger) level.person.Finger(SDL_FINGERUP, finger, place);
  level.person.Release(place);
  level.person.Wait(1);
  EXPECT_GT(level.board().userMovesCount, 0);
  ExpectAtRest(level.board().userMovesCount);
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

}  // namespace
}  // namespace QvMatch3
