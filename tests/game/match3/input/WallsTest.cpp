// No piece can be dragged through a wall, from either side, whichever of the two cells holds the wall.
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
  for (auto [rows, isOpen] : std::vector<Case>{{row, true},
                                               {{"Rw> G R R"}},
                                               {{"R Gw< R R"}},
                                               {column, true},
                                               {{"Rwv", "G", "R", "R"}},
                                               {{"R", "Gw^", "R", "R"}},
                                               {{"Rw^w<w>", "Gw<w>", "R", "R"}, true}}) {
    // Beyond a hole there is another move. Without one, the board would be shuffled and nothing could be
    // dragged.
    const bool isColumn = rows.size() > 1;
    isColumn ? void(rows.insert(rows.end(), {".", "B", "B", "Y", "B"})) : void(rows[0] += " . B B Y B");
    for (bool isBack : {false, true}) {
      SCOPED_TRACE(testing::PrintToString(rows) + (isBack ? " back" : ""));
      TestGame game(LevelFromRows(rows));
      Hand hand(game.stage());
      hand.Frame();
      const Vector2 first = isColumn ? Vector2(0, 8) : Vector2(0, 0);
      const Vector2 second = isColumn ? Vector2(0, 7) : Vector2(1, 0);
      const auto before = game.Rows();
      hand.Press(isBack ? second : first);
      hand.Frames(3);
      hand.MoveTo(isBack ? first : second);
      hand.Frames(3);
      EXPECT_EQ(game.Rows() != before, isOpen) << "while the finger is down";
      hand.Lift();
      hand.Frames(60);
      EXPECT_EQ(game.board().userMovesCount, isOpen ? 1 : 0);
    }
  }
}

}  // namespace
}  // namespace QvMatch3
