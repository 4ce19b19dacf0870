#include "game/match3/play/BoardCheck.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "engine/base/Text.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {
namespace {

constexpr float longestEffect = 10;  // in seconds
constexpr int stepsOfAnEffect = 300;

using Broken = std::vector<std::string>;

void CheckContents(const Slot& slot, Broken& broken) {
  auto tell = [&](const char* what) { broken.push_back(Concat(slot.position, ": ", what)); };
  const auto pieces =
      std::ranges::count_if(slot.components, [](const SlotComponent* c) { return c->isChip(); });
  if (pieces != (slot.chip() ? 1 : 0)) tell("the number of pieces is wrong");
  for (const SlotComponent* component : slot.components) {
    if (component->slot != &slot) tell("it holds a thing that is in another slot");
    if (component->isRemovedFromGame) tell("it holds a thing that has been removed");
  }
  const Chip* chip = slot.chip();
  if (chip && (chip->shown.look.itemColor != chip->itemColor || chip->shown.look.chipType != chip->chipType))
    tell("its piece has the look of another kind");
  if (chip && chip->motion.physics.isActive && slot.isChipGravitySuspended())
    tell("its piece is frozen on its way there, so the next one falls onto it");
}

void CheckLocks(const Slot& slot, bool isLongAtRest, Broken& broken) {
  for (const Lock* lock : slot.slotLocks) {
    if (!Contains(lock->connectedSlots, &slot))
      broken.push_back(Concat(slot.position, ": one of its locks doesn't list it"));
  }
  if (isLongAtRest && slot.LockCount() > 0) broken.push_back(Concat(slot.position, ": it is still locked"));
}

// Whether every lock must have ended: no action, finger or belt is active, and nothing has moved for a long
// time. The time is measured in seconds and in steps, since the steps of a fast game are long.
bool IsLongAtRest(const Match3Game& game) {
  const Match3Board& board = game.board;
  if (game.isInputActive || game.isConveyorMoving() || board.actionManager.ActionCount() > 0 ||
      board.nonChangeStateActionMenager.ActionCount() > 0)
    return false;
  float time = board.lastTimeWhenUserMadeMove;
  int64_t step = 0;
  for (const Slot* slot : board.sortedSlotsUpdateList) {
    time = std::max(time, slot->lastMoveTime());
    step = std::max(step, slot->lastMoveFrameIndex());
  }
  return board.currentTime - time > longestEffect && board.currentFrameIndex - step > stepsOfAnEffect;
}

// Goals count these blockers layer by layer. No layer ever comes back, so each is on the board
// or was counted.
bool IsCountedByLayers(ChipType type) {
  return type == ChipType::Box || type == ChipType::Chain || type == ChipType::RockBlocker;
}

int LayersLeft(const Match3Board& board, const ChipTypeDef& what) {
  int sum = 0;
  for (const Slot* slot : board.sortedSlotsUpdateList) {
    for (const SlotComponent* component : slot->components)
      sum += component->IsCompatibleWithPickupGoal(what) ? component->blockerLevel() : 0;
  }
  return sum;
}

void CheckGoals(Match3Game& game, Broken& broken) {
  for (const CollectItemsGoal& goal : game.goals.goals) {
    const int left = goal.RemainingCount();
    if (left < 0 || left > goal.CountAtStart())
      broken.push_back(Concat("of ", goal.CountAtStart(), " things to collect, ", left, " are left"));
    if (!IsCountedByLayers(goal.config.chipType) || left <= 0 || !game.board.isBoardSettled) continue;
    const ChipTypeCounter& counter = game.goals.GetChipTypeCounter(goal.chipTypeDef());
    const int there = LayersLeft(game.board, goal.chipTypeDef());
    if (there + counter.count != counter.countAtStart)
      broken.push_back(Concat("there were ", counter.countAtStart, " layers; ", there, " are left, but ",
                              counter.count, " were counted"));
  }
  if (game.board.lastSettledMove > game.board.userMovesCount)
    broken.push_back("the number of moves has decreased");
}

}  // namespace

std::vector<std::string> BrokenRules(Match3Game& game) {
  Broken broken;
  const bool isLongAtRest = IsLongAtRest(game);
  for (const Slot* slot : game.board.sortedSlotsUpdateList) {
    CheckContents(*slot, broken);
    CheckLocks(*slot, isLongAtRest, broken);
  }
  CheckGoals(game, broken);
  return broken;
}

void StopIfBroken(Match3Game& game) {
  const std::vector<std::string> broken = BrokenRules(game);
  if (broken.empty()) return;
  std::fprintf(stderr, "After step %lld of %s:\n", static_cast<long long>(game.board.currentFrameIndex),
               game.level.name.value_or("a level").c_str());
  for (const std::string& line : broken) std::fprintf(stderr, "  %s\n", line.c_str());
  std::abort();
}

}  // namespace QvMatch3
