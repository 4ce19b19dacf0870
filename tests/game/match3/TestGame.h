// A whole game in a test. Its board is written as rows of signs, time passes in steps, and the result is
// compared as rows of signs again.
//
//   TestGame game({"R G R R",
//                  "G R G B"});
//   game.Swap({1, 0}, {1, 1});
//   game.Settle();
//   EXPECT_EQ(game.Rows(), Rows({...}));
//
// Unless the test says otherwise, a piece falls by exactly one cell per step. Tests of movements or of single
// hits use Flow, which lets time pass without matches, shuffles and the end of the game.
#pragma once

#include <gtest/gtest.h>

#include <map>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "game/match3/actions/HoldActions.h"
#include "game/match3/levels/LevelGrid.h"
#include "game/match3/pieces/BurriedElements.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/ConveyorBeltBoardComponent.h"
#include "game/match3/play/StagePlay.h"
#include "tests/support/BoardText.h"

namespace QvMatch3 {

// The rows in the spacing of a drawn board, however the test has spaced them.
inline std::vector<std::string> Rows(const std::vector<std::string>& rows) {
  return RowsOfLevel(LevelFromRows(rows));
}

// Makes everything fall at one constant speed.
inline void MakeEven(Match3Settings& tuning, float cellTime) {
  const float speed = 1 / cellTime;
  tuning.gravitySettings = {.maxVelocity = speed, .minVelocityRange = {speed, speed}};
  PipeSettings& pipes = tuning.pipeSettings;
  pipes.minVelocity = pipes.maxVelocity = pipes.maxContinueVelocity = speed;
}

class TestGame {
 public:
  static constexpr float cellTime = 0.125f;  // seconds for a piece to fall by one cell

  Match3Settings tuning;
  const Match3Settings* authoredTuning = nullptr;  // if set, used in place of `tuning`
  LevelDefinition level;
  Match3GameParams params;

  TestGame(std::initializer_list<std::string> rows) : TestGame(LevelFromRows(rows)) {}
  explicit TestGame(LevelDefinition from) : level(std::move(from)) {
    MakeEven(tuning, cellTime);
    level.goals.movesCount = 20;
    // A board without goals is won at once.
    level.goals.goals = {{.chipType = ChipType::BunnyChip, .collectCount = 100}};
    params.randomSeed = 1;
  }

  // The game is built at the first call, so that a test can change level, tuning and parameters before.
  StagePlay& stage() {
    if (!stage_) {
      stage_ =
          std::make_unique<StagePlay>(authoredTuning ? *authoredTuning : tuning, std::vector{level}, params);
    }
    return *stage_;
  }
  Match3Game& game() { return stage().game(); }
  Match3Board& board() { return game().board; }
  Slot& At(IntVector2 cell) { return *board().GetSlot(cell); }
  Slot& At(int x, int y) { return At({x, y}); }
  Chip& ChipAt(int x, int y) { return *At(x, y).chip(); }
  std::vector<std::string> Rows() { return RowsOfBoard(board()); }

  // Whole steps of the game.

  bool Swap(IntVector2 from, IntVector2 to, bool instant = true) {
    return game().TrySwitchSlots(from, to, instant);
  }

  void Step(float time = cellTime) { stage().OnFrame(time); }
  void Steps(int count, float time = cellTime) {
    while (count-- > 0) Step(time);
  }
  void Settle(float time = cellTime) {  // until nothing happens any more
    int most = 2000;
    do {
      if (--most == 0) throw std::runtime_error("the board does not come to rest");
      Step(time);
    } while (!board().isBoardSettled);
  }

  // Steps in which actions run and things fall, ride on belts and spread, and nothing else happens.

  void Flow(float time = cellTime) {
    Match3Board& b = board();
    b.currentTime += time;
    b.currentDeltaTime = b.currentFrameTime = time;
    b.actionManager.OnUpdate(time);
    for (Slot* slot : b.sortedSlotsUpdateList) slot->OnUpdate(time);
    b.isAnyConveyorMoveSuspended =
        std::ranges::any_of(Belts(), &ConveyorBeltBoardComponent::IsMoveConveyorSuspended);
    for (BoardComponent* component : b.boardComponents) component->Update(time);
    b.burriedElements->Update(time);
    ++b.currentFrameIndex;
  }
  void Flows(int count, float time = cellTime) {
    while (count-- > 0) Flow(time);
  }
  void FlowToRest() {  // until nothing moves, and no action is left
    int most = 1000;
    do {
      if (--most == 0) throw std::runtime_error("the board does not come to rest");
      Flow();
    } while (board().isAnySlotMoving() || board().actionManager.ActionCount() > 0);
  }

  // Hits, each with a record of its own.

  SlotDestroyParams& Hit(const SlotDestroyParams& hit = {}) {
    return *board().arena.New<SlotDestroyParams>(hit);
  }
  // Hits the slots as a match does, and each slot next to them once.
  void Match(const std::vector<IntVector2>& cells, bool isHavingCarpet = false) {
    SlotDestroyParams& hit = Hit({.isHavingCarpet = isHavingCarpet});
    for (IntVector2 cell : cells) hit.matchIsland.push_back(&At(cell));
    game().FinishDestroySlots({.allSlots = hit.matchIsland, .slotDestroyParams = &hit});
  }
  void Tap(IntVector2 cell) { At(cell).OnDestroySlot(Hit({.isFromTap = true})); }
  void Hammer(IntVector2 cell) { At(cell).OnDestroySlot(Hit({.isNeigbourDestroySuspended = true})); }
  void Explode(IntVector2 cell, ChipType powerup = ChipType::Bomb) {
    SlotDestroyParams& hit = Hit({.isHitByBomb = true, .bombType = powerup});
    At(cell).OnDestroySlot(hit);
    for (Slot* slot : At(cell).neigbourSlots()) slot->OnDestroyNeighbourSlot(At(cell), hit);
  }

  // Goals, to be set before the game is built.

  void Want(ChipType what, ItemColor color = ItemColor::Unknown, int count = 100) {
    level.goals.goals.push_back({.chipType = what, .itemColor = color, .collectCount = count});
  }
  ChipTypeCounter& Counter(ChipType what, ItemColor color = ItemColor::Unknown) {
    return game().goals.GetChipTypeCounter({what, color});
  }
  CollectItemsGoal* Goal(ChipType what, ItemColor color = ItemColor::Unknown) {
    return game().GetActiveGoal({what, color});
  }

  // The running game.

  // The running actions of one kind.
  template <class Action>
  std::vector<const Action*> Running() {
    std::vector<const Action*> found;
    for (BoardAction* action : board().actionManager.actions) {
      if (auto* fitting = dynamic_cast<const Action*>(action)) found.push_back(fitting);
    }
    return found;
  }
  // News of one kind since the last whole step began.
  template <class News>
  std::vector<News> Heard() {
    std::vector<News> found;
    for (const GameNews& news : game().news) {
      if (auto* fitting = std::get_if<News>(&news)) found.push_back(*fitting);
    }
    return found;
  }
  std::vector<ConveyorBeltBoardComponent*> Belts() {
    std::vector<ConveyorBeltBoardComponent*> belts;
    for (BoardComponent* component : board().boardComponents) {
      if (auto* belt = dynamic_cast<ConveyorBeltBoardComponent*>(component)) belts.push_back(belt);
    }
    return belts;
  }

 private:
  std::unique_ptr<StagePlay> stage_;
};

// Records the log, and resets all static state before and after each test.
class BoardTest : public testing::Test {
 protected:
  BoardTest() {
    Statics::Reset();
    Log::Keep();
  }
  ~BoardTest() override { Statics::Reset(); }

  // The texts of all errors logged since the test began.
  static std::vector<std::string> Errors() {
    std::vector<std::string> texts;
    for (auto& line : Log::Lines()) {
      if (line.level == Log::Level::Error) texts.push_back(line.text);
    }
    return texts;
  }
};

}  // namespace QvMatch3
