// Where contents fall: small boards before and after. Gravity points down unless a cell says otherwise.
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

struct Fall {
  std::string_view what;
  std::vector<std::string> before, after;
};

const Fall falls[] = {
    {"a column falls as one", {"R", "G", "B", "_", "_"}, {"_", "_", "R", "G", "B"}},
    {"up", {"_/^", "_/^", "R/^"}, {"R", "_", "_"}},
    {"left", {"_ _ R/<"}, {"_ R _"}},  // the middle cell passes nothing on
    {"right, and then down", {"R/> _/> _", ".   .   _"}, {"_   _   _", ".   .   R"}},

    // Two directions.
    {"down wins over left", {"_ R/v<", "_ _   "}, {"_ _   ", "_ R   "}},
    {"left is taken when down is full", {"_ R/v<", ". G   "}, {"R _   ", ". G   "}},

    {"a heap comes to rest", {"_/v< _/v< R/v<", "_/v< G/v< B/v<"}, {"_ _ _", "G B R"}},

    // Sliding aside.
    {"a full cell lets sand slide, to the left first", {". R .", "_ G _"}, {". _ .", "R G _"}},
    {"sand slides past a hole", {". R", "_ ."}, {". _", "R ."}},
    {"nothing slides to where a piece will still fall from above",
     {"B . .", "_ R .", "_ G ."},
     {"_ . .", "_ R .", "B G ."}},
    {"where cells fall two ways, a piece slides into a corner and stays there",
     {"R/v< .", "G/v< _/v<"},
     {"_    .", "G    R"}},
    {"of two cells that would slide into each other, one does", {"R .", "G _/<"}, {"_ .", "G R"}},

    // Walls.
    {"a wall below holds the piece", {"Rwv", "_  "}, {"Rwv", "_  "}},
    {"a wall above the next cell holds it, too", {"R", "_w^"}, {"R", "_w^"}},
    {"sand goes round one wall", {"_ Rwv", "_ _  "}, {"_ _wv", "R _  "}},
    {"sand does not pass a wall beside a hole", {". Rwv", "_ _  "}, {". Rwv", "_ _  "}},

    // Portals.
    {"a portal leads anywhere", {"R(0 . _)0", ".   . _  "}, {"_   . _  ", ".   . R  "}},
    {"down wins over a portal", {"R(0 _)0", "_   _  "}, {"_   _  ", "R   _  "}},
    {"a wall on its side of gravity closes the entrance", {"R(0wv _)0"}, {"Rwv   _  "}},
    {"a wall above it closes the exit", {"R(0 . _)0w^"}, {"R   . _w^  "}},

    // Jumps.
    {"a jump leads over any number of holes", {"Rj", ".", ".", "_"}, {"_", ".", ".", "R"}},
    {"without a gap there is no jump", {"Rj", "G", ".", "_"}, {"R", "G", ".", "_"}},
    {"and without the leave to jump neither", {"R", ".", "_"}, {"R", ".", "_"}},
};

TEST_F(BoardTest, ContentsFallWhereTheyCan) {
  for (auto& fall : falls) {
    SCOPED_TRACE(fall.what);
    Log::Forget();
    TestGame game(LevelFromRows(fall.before));
    game.FlowToRest();
    EXPECT_EQ(game.Rows(), Rows(fall.after));
    EXPECT_EQ(Errors(), std::vector<std::string>{});
  }
}

TEST_F(BoardTest, AColumnMovesAsOneByACellAStep) {
  TestGame game({"R", "G", "B", "_", "_"});
  game.Flow();
  EXPECT_EQ(game.Rows(), Rows({"_", "R", "G", "B", "_"}));
  game.Flow();
  EXPECT_EQ(game.Rows(), Rows({"_", "_", "R", "G", "B"}));
}

// The update order is what keeps a column together. Slots at the same distance from the end go row by row.
TEST_F(BoardTest, SlotsNearTheEndOfTheFlowAreUpdatedFirst) {
  TestGame game({"_/> _/> _", ".   .   _", "_   _/^ _"});
  std::string order;
  for (Slot* slot : game.board().sortedSlotsUpdateList) order += slot->position.ToString();
  EXPECT_EQ(order, "(0,0)(2,0)(2,1)(1,0)(2,2)(1,2)(0,2)");
}

TEST_F(BoardTest, ALongStepTakesAPieceAllTheWay) {
  TestGame game({"R(0 . _)0", ".   . _  ", ".   . _  "});
  game.Flow(160);
  game.Flow(160);
  EXPECT_EQ(game.Rows(), Rows({"_ . _", ". . _", ". . R"}));
  EXPECT_FALSE(game.board().isAnySlotMoving());
}

// Levels should have no flows in a circle, but if one has, the game must not hang.
TEST_F(BoardTest, FlowsThatRunInCirclesAreReportedAndDoNotHang) {
  TestGame ring({"R/> _  ", "_/^ _/<"});
  ring.Flow(160);
  EXPECT_TRUE(Log::Has("LOOP DETECTED"));

  TestGame portals({"R(0)1 . _)0(1"});
  portals.Flow(160);
  portals.Flow(160);
}

// Counts how often it is asked whether it stops falling pieces.
struct Milestone : SlotComponent {
  mutable int asked = 0;

  bool isPreventingGravity() const override { return ++asked, false; }
};

TEST_F(BoardTest, TheSearchForFallingPiecesPassesEachSlotOnce) {
  TestGame game(LevelFromRows(
      std::vector<std::string>(12, "_/v< _/v< _/v< _/v< _/v< _/v< _/v< _/v< _/v< _/v< _/v< _/v<")));
  std::vector<Milestone> milestones(144);
  for (size_t i = 0; i < 144; ++i) game.board().slots[i]->AddComponent(&milestones[i]);

  EXPECT_FALSE(game.At(0, 0).isReacheableByGeneratorOrChip());
  EXPECT_EQ(game.At(0, 0).FirstReacheableChip(), nullptr);
  for (auto& milestone : milestones) EXPECT_EQ(milestone.asked, 2);
}

TEST_F(BoardTest, TheFirstPieceToArriveIsFoundThroughPortalsAndPastHoles) {
  TestGame game({"R   . _)0 _", "_(0 . _   _", ".   . _   _"});
  EXPECT_EQ(game.At(2, 0).FirstReacheableChip(), game.At(0, 2).chip());
  EXPECT_EQ(game.At(3, 0).FirstReacheableChip(), nullptr);
}

TEST_F(BoardTest, TheSearchEndsAfterThirtySlots) {
  std::vector<std::string> rows(40, "_");
  rows[0] = "R";
  TestGame game(LevelFromRows(rows));
  EXPECT_TRUE(game.At(0, 10).isReacheableByGeneratorOrChip());
  EXPECT_EQ(Errors(), std::vector<std::string>{});
  EXPECT_FALSE(game.At(0, 0).isReacheableByGeneratorOrChip());
  EXPECT_EQ(Errors(), std::vector<std::string>{"MAX DEPTH REACHED"});
}

}  // namespace
}  // namespace QvMatch3
