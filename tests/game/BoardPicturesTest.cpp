// How many draw calls a board takes, with everything that the game's content puts on it.
#include <gtest/gtest.h>

#include "tests/game/LevelInWindow.h"
#include "tests/game/WholeGame.h"

namespace QvMatch3 {
namespace {

class BoardPictures : public WholeGame {
 protected:
  static int Draws(LevelInWindow& level) {
    level.person.Frame();
    return level.person.app().renderer().counts().drawCalls;
  }
};

// Whole pictures are drawn each time, as graphics hardware does.
TEST_F(BoardPictures, ABoardInPlayWithItsPanelsTakesFewDraws) {
  LevelInWindow level(LevelInWindow::Endless("bone"), 108, 192);
  level.AddPanels();
  int most = 0;
  for (int i = 0; i < 900; ++i) {
    level.person.app().renderer().Forget();
    most = std::max(most, Draws(level));
  }
  EXPECT_GT(most, 5);
  EXPECT_LE(most, 25);
}

TEST_F(BoardPictures, ABoardOnWhichNothingMovesIsNotPainted) {
  for (const char* name : {"bone", "picnic", "bathtub", "carousel", "circus"}) {
    SCOPED_TRACE(name);
    LevelInWindow level({.level = name, .randomSeed = 7}, 108, 192);
    level.person.Wait(0.5);
    for (int i = 0; i < 80; ++i) ASSERT_EQ(Draws(level), 0) << i;  // then comes the first hint
  }
}

}  // namespace
}  // namespace QvMatch3
