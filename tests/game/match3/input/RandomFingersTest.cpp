// Hundreds of random touches on each authored level, many of them on powerups, many interrupted. Whenever the
// board comes to rest, no lock, offset or flying piece may be left over.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Static.h"
#include "game/match3/levels/BoardAssets.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/pieces/Chip.h"
#include "tests/game/match3/input/Hand.h"

namespace QvMatch3 {
namespace {

class Fumbler {
 public:
  Fumbler(StagePlay& stage, uint32_t seed) : stage_(stage), hand_(stage) { source_.Seed(seed); }

  void Touch() {
    if (board().isBoardSettled) AddPowerup();
    const Vector2 from(CellToTouch().ToVector3());
    const IntVector2 side = IntVector2::upDownLeftRight[static_cast<size_t>(Draw(4))];
    const Vector2 to = from + Vector2(side.ToVector3()) * source_.Range(0.3f, 1.5f);
    switch (Draw(4)) {
      case 0:
        return hand_.Tap(from);
      case 1:
        return CutShort(from, to);
      default:
        return hand_.Swipe(from, to, 1 + Draw(8));
    }
  }

  void Settle() {
    int most = 3600;
    do {
      ASSERT_GT(--most, 0) << "the board does not come to rest";
      hand_.Frame();
    } while (!board().isBoardSettled);
    hand_.Frames(60);  // springs swing back
  }

 private:
  StagePlay& stage_;
  Hand hand_;
  Random source_;

  Match3Board& board() { return stage_.game().board; }
  int Draw(int count) { return source_.Range(0, count); }
  IntVector2 AnyCell() { return {Draw(board().size.x), Draw(board().size.y)}; }

  IntVector2 CellToTouch() {
    for (int i = 0; i < 30; ++i) {
      const Slot* slot = board().GetSlot(AnyCell());
      if (slot && slot->chip() && slot->chip()->isPowerup()) return slot->position;
    }
    return AnyCell();
  }

  void AddPowerup() {
    constexpr ChipType types[] = {ChipType::Bomb, ChipType::HorizontalRocket, ChipType::VerticalRocket,
                                  ChipType::DiscoBall, ChipType::SeekingMissle};
    Slot* slot = board().GetSlot(AnyCell());
    if (!slot || !slot->chip() || slot->chip()->chipType != ChipType::Chip || slot->chip()->hasGrowingElement)
      return;
    slot->chip()->RemoveFromGame();
    stage_.game().pieces.CreatePowerupInSlot(*slot, types[Draw(5)]);
  }

  // A drag that is interrupted: the game suspends its input, a second finger presses, or the system cancels
  // it.
  void CutShort(Vector2 from, Vector2 to) {
    hand_.Press(from);
    hand_.Frame();
    hand_.MoveTo(to);
    hand_.Frames(Draw(25));
    if (Draw(2)) {
      board().isInteractionSuspended = true;
      hand_.Frames(Draw(30));
      board().isInteractionSuspended = false;
    }
    if (Draw(2)) {
      const Vector2 other(AnyCell().ToVector3());
      hand_.Press(other, 1);
      hand_.Frames(2);
      hand_.MoveTo(other + Vector2(1, 0), 1);
      hand_.Frames(3);
      hand_.TakeAway(1);
    }
    Draw(2) ? hand_.Lift() : hand_.TakeAway();
    hand_.Frame();
  }
};

// True for things that were created during the game and are attached neither to a slot nor to another thing.
bool IsInFlight(const Shown& shown, int64_t lastNumberAtStart) {
  const bool isHeld = (shown.component && shown.component->slot) || shown.parent;
  return shown.number > lastNumberAtStart && !isHeld;
}

void ExpectAtRest(const Match3Board& board, int64_t lastNumberAtStart) {
  EXPECT_TRUE(board.bolts.empty());
  EXPECT_EQ(board.powerupAnimationsInProgress, 0);
  for (const Shown* shown : board.shown.All()) {
    EXPECT_FALSE(IsInFlight(*shown, lastNumberAtStart)) << static_cast<int>(shown->look.pieceType);
  }
  const bool isHinting = board.nonChangeStateActionMenager.ActionCount() > 0;
  for (const Slot* slot : board.sortedSlotsUpdateList) {
    SCOPED_TRACE(slot->position.ToString());
    EXPECT_EQ(slot->LockCount(), 0);
    EXPECT_EQ(glm::length(slot->offsetPosition), 0);
    EXPECT_EQ(slot->offsetScale, Vector3(1));
    if (!slot->chip()) continue;
    const Shown& shown = slot->chip()->shown;
    EXPECT_LT(glm::distance(shown.localPosition, slot->localPositionOfCenter()), 0.001f);
    EXPECT_EQ(shown.localScale, Vector3(1));
    if (!isHinting) EXPECT_EQ(shown.brightness, 1);
  }
}

TEST(RandomFingers, LeaveNothingBehindAfterAThousandMoves) {
  Statics::Reset();
  RegisterBoardAssets();
  const Match3Settings& tuning = *Match3Settings::instance();
  uint32_t seed = 0;
  int moves = 0;
  for (const LevelDefinition& authored : LevelDB::instance()->levels) {
    SCOPED_TRACE(authored.name.value_or(""));
    LevelDefinition level = authored.Clone();
    level.tutorialMatches.clear();
    level.goals.movesCount = 1'000'000;
    for (GoalConfig& goal : level.goals.goals) goal.collectCount = 1'000'000;
    StagePlay stage(tuning, {level}, {.setRandomSeed = true, .randomSeed = static_cast<int>(++seed)});
    Match3Board& board = stage.game().board;
    const int64_t lastNumberAtStart = board.shown.All().back()->number;
    Fumbler fumbler(stage, seed);
    for (int i = 0; i < 300 && !testing::Test::HasFailure(); ++i) {
      fumbler.Touch();
      if (i % 4 != 3) continue;
      fumbler.Settle();
      if (board.isBoardSettled) ExpectAtRest(board, lastNumberAtStart);
    }
    EXPECT_GT(board.userMovesCount, 30);
    moves += board.userMovesCount;
    if (testing::Test::HasFailure()) break;
  }
  EXPECT_GT(moves, 1000);
  Statics::Reset();
}

}  // namespace
}  // namespace QvMatch3
