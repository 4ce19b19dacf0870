// What is left of a board after two powerups are swapped, for every pair, and after a disco ball is swapped
// with a piece. Rocks lose one layer with each hit. On the open board nothing falls: cells that were hit are
// empty.
#include <gtest/gtest.h>

#include <iterator>
#include <sstream>

#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

struct Pair {
  const char* signs;
  std::vector<std::string> after;
};

const std::vector<std::string> rocks(7, "#l5 #l5 #l5 #l5 #l5 #l5 #l5");
const Pair amongRocks[] = {
    {"!!",
     {"#l5 #l5 #l5 #l5 #l4 #l5 #l5", "#l5 #l5 #l5 #l5 #l4 #l5 #l5", "#l5 #l5 #l5 #l4 #l5 #l4 #l5",
      "#l5 #l5 _ _ #l4 #l5 #l5", "#l5 #l5 #l5 #l4 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5",
      "#l5 #l5 #l5 #l5 #l5 #l5 #l5"}},
    {"!-",
     {"#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l4 #l4 #l4 #l4 #l4 #l4 #l4", "#l5 #l5 #l5 #l4 #l5 #l5 #l5",
      "#l5 #l5 _ _ #l4 #l5 #l5", "#l5 #l5 #l5 #l4 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5",
      "#l5 #l5 #l5 #l5 #l5 #l5 #l5"}},
    {"!|",
     {"#l5 #l5 #l5 #l5 #l4 #l5 #l5", "#l5 #l5 #l5 #l5 #l4 #l5 #l5", "#l5 #l5 #l5 #l4 #l4 #l5 #l5",
      "#l5 #l5 _ _ #l3 #l5 #l5", "#l5 #l5 #l5 #l4 #l4 #l5 #l5", "#l5 #l5 #l5 #l5 #l4 #l5 #l5",
      "#l5 #l5 #l5 #l5 #l4 #l5 #l5"}},
    {"!@",
     {"#l5 #l5 #l5 #l4 #l4 #l4 #l5", "#l5 #l5 #l4 #l4 #l4 #l4 #l4", "#l5 #l5 #l5 #l3 #l4 #l4 #l5",
      "#l5 #l5 _ _ #l3 #l5 #l5", "#l5 #l5 #l5 #l4 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5",
      "#l5 #l5 #l5 #l5 #l5 #l5 #l5"}},
    {"!%",
     {"#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5",
      "#l5 #l5 _ _ #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5",
      "#l5 #l5 #l5 #l5 #l5 #l5 #l5"}},
    {"--",
     {"#l5 #l5 #l5 #l4 #l5 #l5 #l5", "#l5 #l5 #l5 #l4 #l5 #l5 #l5", "#l5 #l5 #l5 #l4 #l5 #l5 #l5",
      "#l4 #l4 _ _ #l4 #l4 #l4", "#l5 #l5 #l5 #l4 #l5 #l5 #l5", "#l5 #l5 #l5 #l4 #l5 #l5 #l5",
      "#l5 #l5 #l5 #l4 #l5 #l5 #l5"}},
    {"-|",
     {"#l5 #l5 #l5 #l4 #l5 #l5 #l5", "#l5 #l5 #l5 #l4 #l5 #l5 #l5", "#l5 #l5 #l5 #l4 #l5 #l5 #l5",
      "#l4 #l4 _ _ #l4 #l4 #l4", "#l5 #l5 #l5 #l4 #l5 #l5 #l5", "#l5 #l5 #l5 #l4 #l5 #l5 #l5",
      "#l5 #l5 #l5 #l4 #l5 #l5 #l5"}},
    {"-@",
     {"#l5 #l5 #l4 #l4 #l4 #l5 #l5", "#l5 #l5 #l4 #l4 #l4 #l5 #l5", "#l4 #l4 #l3 #l3 #l3 #l4 #l4",
      "#l4 #l4 _ _ #l3 #l4 #l4", "#l4 #l4 #l3 #l3 #l3 #l4 #l4", "#l5 #l5 #l4 #l4 #l4 #l5 #l5",
      "#l5 #l5 #l4 #l4 #l4 #l5 #l5"}},
    {"-%",
     {"#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5",
      "#l5 #l5 _ _ #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5",
      "#l5 #l5 #l5 #l5 #l5 #l5 #l5"}},
    {"||",
     {"#l5 #l5 #l5 #l4 #l5 #l5 #l5", "#l5 #l5 #l5 #l4 #l5 #l5 #l5", "#l5 #l5 #l5 #l4 #l5 #l5 #l5",
      "#l4 #l4 _ _ #l4 #l4 #l4", "#l5 #l5 #l5 #l4 #l5 #l5 #l5", "#l5 #l5 #l5 #l4 #l5 #l5 #l5",
      "#l5 #l5 #l5 #l4 #l5 #l5 #l5"}},
    {"|@",
     {"#l5 #l5 #l4 #l4 #l4 #l5 #l5", "#l5 #l5 #l4 #l4 #l4 #l5 #l5", "#l4 #l4 #l3 #l3 #l3 #l4 #l4",
      "#l4 #l4 _ _ #l3 #l4 #l4", "#l4 #l4 #l3 #l3 #l3 #l4 #l4", "#l5 #l5 #l4 #l4 #l4 #l5 #l5",
      "#l5 #l5 #l4 #l4 #l4 #l5 #l5"}},
    {"|%",
     {"#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5",
      "#l5 #l5 _ _ #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5",
      "#l5 #l5 #l5 #l5 #l5 #l5 #l5"}},
    {"@@",
     {"#l4 #l4 #l4 #l4 #l4 #l4 #l4", "#l4 #l4 #l4 #l4 #l4 #l4 #l4", "#l4 #l4 #l4 #l4 #l4 #l4 #l4",
      "#l4 #l4 _ _ #l4 #l4 #l4", "#l4 #l4 #l4 #l4 #l4 #l4 #l4", "#l4 #l4 #l4 #l4 #l4 #l4 #l4",
      "#l4 #l4 #l4 #l4 #l4 #l4 #l4"}},
    {"@%",
     {"#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5",
      "#l5 #l5 _ _ #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5",
      "#l5 #l5 #l5 #l5 #l5 #l5 #l5"}},
    {"%%",
     {"#l4 #l4 #l4 #l4 #l4 #l4 #l4", "#l4 #l4 #l4 #l4 #l4 #l4 #l4", "#l4 #l4 #l4 #l4 #l4 #l4 #l4",
      "#l4 #l4 _ _ #l4 #l4 #l4", "#l4 #l4 #l4 #l4 #l4 #l4 #l4", "#l4 #l4 #l4 #l4 #l4 #l4 #l4",
      "#l4 #l4 #l4 #l4 #l4 #l4 #l4"}},
    {"%R",
     {"#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5",
      "#l5 #l5 _ _ #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5", "#l5 #l5 #l5 #l5 #l5 #l5 #l5",
      "#l5 #l5 #l5 #l5 #l5 #l5 #l5"}},
};

const std::vector<std::string> pieces{"R G B Y P R G", "G B Y P R G B", "B Y P R G B Y", "Y P R G B Y P",
                                      "P R G B Y P R", "R G B Y P R G", "G B Y P R G B"};
const Pair onOpenBoard[] = {
    {"!!",
     {"R G B Y P R G", "G B Y P R G B", "B Y P _ G B Y", "Y P _ _ _ Y P", "P R G _ Y P R", "R G B Y P R G",
      "G B Y P R G B"}},
    {"!-",
     {"R G B Y P R G", "G B Y P R G B", "B Y P _ G B Y", "_ _ _ _ _ _ _", "P R G _ Y P R", "R G B Y P R G",
      "G B Y P R G B"}},
    {"!|",
     {"R G B _ P R G", "G B Y _ R G B", "B Y P _ G B Y", "Y P _ _ _ Y P", "P R G _ Y P R", "R G B _ P R G",
      "G B Y _ R G B"}},
    {"!@",
     {"R G B Y P R G", "G B Y _ R G B", "B Y _ _ _ B Y", "Y _ _ _ _ _ P", "P R _ _ _ P R", "R G B _ P R G",
      "G B Y P R G B"}},
    {"!%",
     {"_ _ _ Y P _ _", "_ _ Y P _ _ _", "_ Y P _ _ _ Y", "Y P _ _ _ Y P", "P _ _ _ Y P _", "_ _ _ Y P _ _",
      "_ _ Y P _ _ _"}},
    {"--",
     {"R G B _ P R G", "G B Y _ R G B", "B Y P _ G B Y", "_ _ _ _ _ _ _", "P R G _ Y P R", "R G B _ P R G",
      "G B Y _ R G B"}},
    {"-|",
     {"R G B _ P R G", "G B Y _ R G B", "B Y P _ G B Y", "_ _ _ _ _ _ _", "P R G _ Y P R", "R G B _ P R G",
      "G B Y _ R G B"}},
    {"-@",
     {"R G _ _ _ R G", "G B _ _ _ G B", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "R G _ _ _ R G",
      "G B _ _ _ G B"}},
    {"-%",
     {"_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ P R _ B Y", "_ _ _ _ _ Y P", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _",
      "_ _ _ _ _ _ _"}},
    {"||",
     {"R G B _ P R G", "G B Y _ R G B", "B Y P _ G B Y", "_ _ _ _ _ _ _", "P R G _ Y P R", "R G B _ P R G",
      "G B Y _ R G B"}},
    {"|@",
     {"R G _ _ _ R G", "G B _ _ _ G B", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "R G _ _ _ R G",
      "G B _ _ _ G B"}},
    {"|%",
     {"_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ P R _ B Y", "_ _ _ _ _ Y P", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _",
      "_ _ _ _ _ _ _"}},
    {"@@",
     {"_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _",
      "_ _ _ _ _ _ _"}},
    {"@%",
     {"_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _",
      "_ _ _ _ _ _ _"}},
    {"%%",
     {"_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _", "_ _ _ _ _ _ _",
      "_ _ _ _ _ _ _"}},
    {"%R",
     {"_ G B Y P _ G", "G B Y P _ G B", "B Y P _ G B Y", "Y P _ _ B Y P", "P _ G B Y P _", "_ G B Y P _ G",
      "G B Y P _ G B"}},
};

std::vector<std::string> CellsOf(const std::string& row) {
  std::istringstream words(row);
  return {std::istream_iterator<std::string>(words), {}};
}

std::string Joined(const std::vector<std::string>& cells) {
  std::string row;
  for (const std::string& cell : cells) row += cell + " ";
  return row;
}

// Flight paths and speeds as in a real game. A missile can't fly without them.
void SetPowerupsGoing(Match3Settings& tuning) {
  tuning.flyRocketPieceSettings.speedRange = {9, 22};
  SeekingMissileActionSettings& missile = tuning.seekingMissileSettings;
  missile.bigRadiusNormalized = 0.8f;
  missile.radiusRatio = 0.6f;
  missile.bigExitDistanceRange = {0.25f, 0.5f};
  missile.bigCircleAccelerationCurve.range = {0.3f, 0.3f};
}

void Expect(const Pair& pair, std::vector<std::string> before) {
  SCOPED_TRACE(pair.signs);
  std::vector<std::string> cells = CellsOf(before[3]);
  cells[2] = pair.signs[0];
  cells[3] = pair.signs[1];
  before[3] = Joined(cells);
  LevelDefinition level = LevelFromRows(before);
  for (auto& cell : level.slots) cell.gravitySettings.down = false;

  TestGame game(level);
  SetPowerupsGoing(game.tuning);
  ASSERT_TRUE(game.Swap({2, 3}, {3, 3}));
  Match3Board& board = game.board();
  for (int steps = 0; board.actionManager.ActionCount() > 0; ++steps) {
    ASSERT_LT(steps, 600) << "an action does not end";
    game.Step(1 / 60.0f);
  }
  EXPECT_EQ(game.Rows(), Rows(pair.after));
  EXPECT_EQ(board.userMovesCount, 1);
  EXPECT_TRUE(board.bolts.empty());
  for (const Slot* slot : board.sortedSlotsUpdateList) EXPECT_EQ(slot->LockCount(), 0);
}

TEST(PowerupPairs, AmongBlockers) {
  for (const Pair& pair : amongRocks) Expect(pair, rocks);
}

TEST(PowerupPairs, OnAnOpenBoard) {
  for (const Pair& pair : onOpenBoard) Expect(pair, pieces);
}

void PlayOut(TestGame& game) {
  for (int steps = 0; game.board().actionManager.ActionCount() > 0; ++steps) {
    ASSERT_LT(steps, 600) << "an action does not end";
    game.Step(1 / 60.0f);
  }
}

LevelDefinition WithoutFall(const std::vector<std::string>& rows) {
  LevelDefinition level = LevelFromRows(rows);
  for (auto& cell : level.slots) cell.gravitySettings.down = false;
  return level;
}

TEST(PowerupPairs, HitTheirOwnCells) {
  const struct {
    const char *before, *after;
  } cases[] = {{"@s @s R", "_ _ _"}, {"%s %s R", "_ _ _"}, {"@a @ R", "_a _a _a"}, {"%a % R", "_a _a _a"}};
  for (const auto& one : cases) {
    SCOPED_TRACE(one.before);
    TestGame game(WithoutFall({one.before}));
    ASSERT_TRUE(game.Swap({0, 0}, {1, 0}));
    PlayOut(game);
    EXPECT_EQ(game.Rows(), Rows({one.after}));
  }
}

TEST(PowerupPairs, TwoDiscoBallsReachEverythingFromACorner) {
  TestGame game(WithoutFall({"R #l2 B #l2 P G #l2", "#l2 G Y #l2 R B P", "% % G #l2 B Y #l2"}));
  ASSERT_TRUE(game.Swap({1, 0}, {0, 0}));
  PlayOut(game);
  EXPECT_EQ(game.Rows(), Rows({"_ # _ # _ _ #", "# _ _ # _ _ _", "_ _ _ # _ _ #"}));
}

// Green is the most frequent colour.
TEST(PowerupPairs, PiecesThatADiscoBallReplacesCountForTheirGoal) {
  TestGame game(WithoutFall({"G B R G Y", "B % - R B", "G Y B Y G"}));
  game.Want(ChipType::Chip, ItemColor::Green, 50);
  game.Want(ChipType::Chip, ItemColor::Orange, 50);
  SetPowerupsGoing(game.tuning);
  ASSERT_TRUE(game.Swap({1, 1}, {2, 1}));
  PlayOut(game);
  EXPECT_EQ(game.Goal(ChipType::Chip, ItemColor::Green)->RemainingCount(), 50 - 4);
}

// A red piece is still moving when a disco ball takes hold of its cell. The piece can be destroyed later.
TEST(PowerupPairs, ADiscoBallProtectsNoPieceForEver) {
  TestGame game(WithoutFall({"G B G Y G", "B R - B Y", "Y Y G B B", "G B % R G"}));
  game.tuning.swapChipsActionSettings.duration = 0.2f;
  SetPowerupsGoing(game.tuning);
  ASSERT_TRUE(game.Swap({2, 0}, {3, 0}, false));
  game.Steps(8, 1 / 60.0f);
  ASSERT_TRUE(game.Swap({2, 2}, {1, 2}, false));
  PlayOut(game);
  EXPECT_EQ(game.At(2, 2).chip()->itemColor, ItemColor::Red);
  for (const Slot* slot : game.board().sortedSlotsUpdateList) {
    if (slot->chip()) EXPECT_TRUE(slot->chip()->canBeDestroyed()) << slot->position.ToString();
  }
}

}  // namespace
}  // namespace QvMatch3
