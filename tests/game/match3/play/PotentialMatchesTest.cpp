#include "game/match3/play/PotentialMatches.h"

#include <gtest/gtest.h>

#include <set>

#include "game/match3/pieces/Chip.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

std::string NameOf(ChipType powerup) {
  switch (powerup) {
    case ChipType::DiscoBall:
      return "disco ball";
    case ChipType::Bomb:
      return "bomb";
    case ChipType::HorizontalRocket:
      return "horizontal rocket";
    case ChipType::VerticalRocket:
      return "vertical rocket";
    case ChipType::SeekingMissle:
      return "missile";
    default:
      return "match";
  }
}

// Each move as "from>to what", in the order found.
std::vector<std::string> MovesOf(TestGame& test) {
  PotentialMatches& finder = test.board().potentialMatches;
  finder.FindPotentialMatches(test.game());
  std::vector<std::string> moves;
  for (const auto* move : finder.matchesList())
    moves.push_back(Concat(move->swipeSlot, ">", move->positionOfSlotMissingForMatch(), " ",
                           NameOf(move->createdPowerup())));
  return moves;
}

struct Case {
  std::string what;
  LevelDefinition level;
  std::vector<std::string> moves;
};

TEST(PotentialMatches, ListEachSwapOnceWithWhatItCreates) {
  const Case cases[] = {
      {"windows that one swap completes are one move, others of the same gap are moves of their own",
       LevelFromRows({"B Y R B Y",  //
                      "R R G R R"}),
       {"(3,0)>(2,0) match", "(2,1)>(2,0) disco ball", "(1,0)>(2,0) match"}},
      {"a row of four",
       LevelFromRows({"B Y R B",  //
                      "R R G R"}),
       {"(3,0)>(2,0) match", "(2,1)>(2,0) horizontal rocket"}},
      {"a column of four",
       LevelFromRows({"R Y",  //
                      "G R",  //
                      "R B",  //
                      "R Y"}),
       {"(1,2)>(0,2) vertical rocket", "(0,3)>(0,2) match"}},
      {"a row and a column",
       LevelFromRows({"Y B R O",  //
                      "B Y R B",  //
                      "R R G R"}),
       {"(3,0)>(2,0) bomb", "(2,1)>(2,0) horizontal rocket", "(1,0)>(2,0) match"}},
      {"a square, where no line wants the same swap",
       LevelFromRows({"R G R",  //
                      "R R Y"}),
       {"(2,1)>(2,0) match", "(1,0)>(1,1) match", "(2,1)>(1,1) missile"}},
      {"through a wall", LevelFromRows({"R R Gw> R"}), {}},
      {"over a hole", LevelFromRows({"R R . R"}), {}},
      {"held pieces neither come nor go", LevelFromRows({"R R Gn R", "B Y G Y", "R R G Rn"}), {}},
      {"pieces of a match on the board",
       LevelFromRows({"B Y B Y R",  //
                      "G R R R B"}),
       {}},
  };
  for (const Case& one : cases) {
    TestGame test(one.level);
    EXPECT_EQ(MovesOf(test), one.moves) << one.what;
  }
}

TEST(PotentialMatches, ASearchAfterAChangeStartsAnew) {
  TestGame test({"B Y R B",  //
                 "R R G Y"});
  EXPECT_EQ(MovesOf(test), std::vector<std::string>{"(2,1)>(2,0) match"});
  EXPECT_EQ(MovesOf(test), std::vector<std::string>{"(2,1)>(2,0) match"});
  test.At(2, 1).chip()->itemColor = ItemColor::Purple;
  EXPECT_EQ(MovesOf(test), std::vector<std::string>{});
}

// The cells of a swap, in a fixed order.
using Swap = std::pair<int, int>;

std::set<Swap> SwapsThatMatch(Match3Board& board) {
  std::set<Swap> swaps;
  for (Slot* slot : board.sortedSlotsUpdateList) {
    for (Slot* other : slot->neigbourSlots()) {
      if (slot->isSlotSwapSuspended() || other->isSlotSwapSuspended() || slot->isSwipeSuspendedTo(*other))
        continue;
      Slot::SwitchChips(slot, other, false);
      if (board.findMatches.FindAllMatches().MatchesCount() > 0)
        swaps.insert(std::minmax(board.Index(slot->position), board.Index(other->position)));
      Slot::SwitchChips(slot, other, false);
    }
  }
  return swaps;
}

TEST(PotentialMatches, AreAllSwapsThatMatchAndNoOthers) {
  size_t count = 0;
  for (int seed = 1; seed <= 50; ++seed) {
    TestGame test({"* *n * * . * *", "* * *w> * * * *", "*i * * @ * *wv *", "* * *x * * * *", "* _ * * * * *",
                   "* * * *w< * *n *"});
    test.params.randomSeed = seed;
    Match3Board& board = test.board();
    board.potentialMatches.FindPotentialMatches(test.game());
    std::set<Swap> found;
    for (const auto* move : board.potentialMatches.matchesList())
      found.insert(
          std::minmax(board.Index(move->swipeSlot), board.Index(move->positionOfSlotMissingForMatch())));
    EXPECT_EQ(found, SwapsThatMatch(board)) << "seed " << seed;
    count += found.size();
  }
  EXPECT_GT(count, 200u);
}

}  // namespace
}  // namespace QvMatch3
