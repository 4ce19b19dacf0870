// What happens to the whole board at once: shuffles and the party after a win.
#include <gtest/gtest.h>

#include "game/match3/play/BoardCheck.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

// Only five of the 24 pieces can move. A shuffle can still build a move, whatever the seed.
TEST(Shuffles, FindAMoveAmongChains) {
  int shuffles = 0;
  for (int seed = 1; seed <= 300; ++seed) {
    TestGame game({"*k *k *k *k *k *k", "*k * * *k * *k", "*k *k *k * *k *k", "*k *k * *k *k *k"});
    game.params.randomSeed = seed;
    game.Steps(40);
    if (game.stage().outcome()) FAIL() << "seed " << seed << ": no move";
    game.game().ShuffleBoard();
    game.Steps(40);
    shuffles += game.board().gameStats.shuffles;
    if (game.stage().outcome()) FAIL() << "seed " << seed << ": no move after a shuffle";
  }
  EXPECT_GE(shuffles, 300);
}

// Where hardly any piece can move, each shuffle builds a move of its own. With the same colour each time a
// goal in another one would never be reached.
TEST(Shuffles, BuildMovesInAllColoursOfTheLevel) {
  for (const LevelDefinition& level :
       {LevelFromRows({"* * * *"}), LevelFromRows({"* ~ ~ * *", "* # ~ ~ *", "~ * * * *"})}) {
    std::map<ItemColor, int> moves;
    for (int seed = 1; seed <= 60; ++seed) {
      TestGame game(level);
      game.level.numChips = 3;
      game.params.randomSeed = seed;
      game.game().ShuffleBoard();
      while (game.board().isShufflingBoard) game.Step();
      for (const Slot* slot : game.board().sortedSlotsUpdateList) {
        if (slot->chip()) EXPECT_LE(slot->chip()->itemColor, ItemColor::Blue) << "seed " << seed;
      }
      for (auto* move : game.board().potentialMatches.matchesList())
        ++moves[move->slotsSets.front()->itemColor];
    }
    EXPECT_EQ(moves.size(), 3u);
    for (auto& [color, count] : moves) EXPECT_GT(count, 10) << engine::ToText(color);
  }
}

TEST(Shuffles, ChangeColoursOnlyWhileNobodySeesThem) {
  TestGame game({"R R G G B", "B Y Y R R", "G B B Y Y"});
  game.tuning.boardAnimationSettings.shuffleTurn = 0.12f;
  game.Step(1 / 60.0f);
  game.game().ShuffleBoard();
  const Shown& shown = game.ChipAt(2, 1).shown;
  const auto look = [&] { return std::pair(shown.look.itemColor, shown.localScale.x); };
  int changes = 0;
  auto before = look();
  for (int frame = 0; game.board().isShufflingBoard; ++frame, before = look()) {
    ASSERT_LT(frame, 200);
    game.Step(1 / 60.0f);
    if (look().first == before.first) continue;
    ++changes;
    EXPECT_LT(before.second, 0.2f);
    EXPECT_LT(look().second, 0.2f);
  }
  EXPECT_EQ(changes, 1) << "this seed gives it another colour";
  EXPECT_EQ(look().second, 1);
}

using Party = BoardTest;

// Pieces of one colour match for ever.
TEST_F(Party, EndsAlsoWhereTheBoardNeverRests) {
  LevelDefinition level = LevelFromRows({"*+ *+ *+ *+", "* * * *", "* * * *"});
  level.generationSettings.chipSettings = {{.itemColor = ItemColor::Red, .weight = 1}};
  TestGame game(std::move(level));
  game.board().isGameEnded = true;
  game.game().StartWinAnimation(0);
  float time = 0;
  for (; time < 60 && !game.game().isWinAnimationDone(); time += 1 / 30.0f) game.Step(1 / 30.0f);
  EXPECT_GT(time, 20) << "the board came to rest, so the time limit was not tested";
  EXPECT_LT(time, 40);
}

// A board may show the banner itself. The party doesn't wait for the banner for ever.
TEST_F(Party, BeginsWhenTheBannerHasBeenSeen) {
  struct {
    bool isOwn;
    float seenAfter, start;
  } cases[] = {{false, 0, 1.5f}, {true, 3, 3}, {true, 100, 8}};
  for (auto& [isOwn, seenAfter, start] : cases) {
    TestGame game({"R G", "B Y"});
    game.Step(0.01f);
    game.board().isGameEnded = true;
    if (isOwn) game.stage().Handle({.kind = PanelRequest::Kind::WellDoneShown});
    game.game().StartWinAnimation(0);
    int banners = 0;
    float time = 0;
    for (bool hasBegun = false; !hasBegun; time += 0.1f) {
      ASSERT_LT(time, 20);
      if (time > seenAfter) game.stage().Handle({.kind = PanelRequest::Kind::WellDoneShownDone});
      game.Step(0.1f);
      for (const ScreenNews& news : game.Heard<ScreenNews>()) {
        banners += news.kind == ScreenNews::WellDoneShown;
        hasBegun |= news.kind == ScreenNews::TapToContinueShown;
      }
    }
    EXPECT_NEAR(time, start, 0.3f);
    EXPECT_EQ(banners, isOwn ? 0 : 1);
  }
}

TEST(BoardCheck, NoticesWhatMustNotBe) {
  TestGame game({"R G", "B Y"});
  game.Step();
  EXPECT_EQ(BrokenRules(game.game()), std::vector<std::string>{});
  game.ChipAt(0, 0).shown.look.itemColor = ItemColor::Green;
  Lock lock;
  lock.LockSlot(&game.At(1, 0));
  lock.connectedSlots.clear();
  game.At(0, 1).components.push_back(&game.ChipAt(1, 1));
  EXPECT_EQ(BrokenRules(game.game()).size(), 4u);
}

}  // namespace
}  // namespace QvMatch3
