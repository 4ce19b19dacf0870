// No piece is dragged through a wall, from whichever side, and whichever of the two cells has it.
#include "tests/game/match3/TestGame.h"
#include "tests/game/match3/input/Hand.h"

namespace QvMatch3 {
namespace {

TEST(Walls, StopAPieceThatIsDragged) {
  const std::vector<std::string> row{"R G R R"}, column{"R", "G", "R", "R"};
  struct Case {
    std::vector<std::string> rows;
    bool isOpen = false;
  };
  for (auto& [rows, isOpen] : std::vector<Case>{{row, true},
                                                {{"Rw> G R R"}},
                                                {{"R Gw< R R"}},
                                                {column, true},
                                                {{"Rwv", "G", "R", "R"}},
                                                {{"R", "Gw^", "R", "R"}},
                                                {{"Rw^w<w>", "Gw<w>", "R", "R"}, true}}) {
    for (bool isBack : {false, true}) {
      SCOPED_TRACE(testing::PrintToString(rows) + (isBack ? " back" : ""));
      TestGame game(LevelFromRows(rows));
      Hand hand(game.stage());
      hand.Frame();
      const Vector2 first = rows.size() > 1 ? Vector2(0, 3) : Vector2(0, 0);
      const Vector2 second = rows.size() > 1 ? Vector2(0, 2) : Vector2(1, 0);
      hand.Swipe(isBack ? second : first, isBack ? first : second);
      hand.Frames(60);
      EXPECT_EQ(game.board().userMovesCount, isOpen ? 1 : 0);
    }
  }
}

}  // namespace
}  // namespace QvMatch3
