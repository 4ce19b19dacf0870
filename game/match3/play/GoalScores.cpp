// How much it would help to destroy a slot. Moves are compared by this, and missiles choose their
// targets by it.
#include <algorithm>

#include "game/match3/board/Match3Board.h"
#include "game/match3/pieces/CarpetSpread.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/GrowingElementChip.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {
namespace {

constexpr int notATarget = -1;

ActionScore ScoreOf(const Match3Goals::SlotData& data, int goalScore, bool isHavingCarpet) {
  if (!data.IsDestroyable()) return {};
  return {.goalsCount = (goalScore > 0) + (isHavingCarpet && data.carpetScore > 0),
          .obstaclesDestroyed = data.blockingLevel > 0};
}

// A missile spreads carpet to its target if it takes off from carpet, or next to it.
bool IsCarpetAround(Slot& slot) {
  return slot.canCarpetSpreadFromHere() ||
         std::ranges::any_of(slot.neigbourSlots(), &Slot::canCarpetSpreadFromHere);
}

}  // namespace

int CollectItemsGoal::ScoreForSlot(const Slot& slot) const {
  if (config.chipType == ChipType::FallingGingerbreadMan || IsComplete() ||
      !slot.IsCompatibleWithPickupGoal(chipTypeDef()))
    return 0;
  if (config.chipType == ChipType::Chip) return 1;
  const bool isPot =
      config.chipType == ChipType::GrowingElementPiece && slot.GetSlotComponent<GrowingElementChip>();
  return isPot ? 1 : 2;
}

bool Match3Goals::SlotData::IsDestroyable() const {
  return slot && !slot->isDestroySuspended() &&
         (slot->slotLocks.empty() || slot->maxBlockerLevel() >= slot->IsAboutToBeDestroyedLocksCount());
}

void Match3Goals::FillSlotData(Match3Game& game) {
  const Match3Board& board = game.board;
  slotData_.assign(board.slots.size(), {});
  for (size_t i = 0; i < slotData_.size(); ++i) {
    Slot* slot = board.slots[i];
    if (!slot) continue;
    SlotData& data = slotData_[i];
    data.slot = slot;
    data.carpetScore = board.carpet->IsPossibleToAddCarpet(slot->position);
    data.blockingLevel = slot->totalBlockerLevel();
  }
  for (const CollectItemsGoal& goal : goals) {
    if (goal.IsComplete()) continue;
    for (SlotData& data : slotData_) {
      if (!data.slot) continue;
      const int score = goal.ScoreForSlot(*data.slot);
      data.score += score;
      if (goal.config.chipType == ChipType::Chip) data.chipScore += score;
    }
  }
  for (const Slot* slot : board.slots) {
    const Chip* chip = slot ? slot->chip() : nullptr;
    if (!chip || !chip->isFallingPickupElement()) continue;
    for (const CollectItemsGoal& goal : goals) {
      if (goal.IsPartOfGoal(chip->goalKey())) AddWayOfFallingPickup(*slot);
    }
  }
}

// Destroying what lies below a falling pickup helps it down, and the nearest helps most. The number of steps
// is limited, since the way down may be a circle.
void Match3Goals::AddWayOfFallingPickup(const Slot& pickup) {
  const Match3Board& board = *pickup.board;
  const int far = std::max(board.size.x, board.size.y);
  int steps = 0;
  for (const Slot* at = &pickup; at && steps < static_cast<int>(slotData_.size());
       at = at->NextSlotToPushToWithoutSandflow(), ++steps) {
    const Chip* chip = at->chip();
    const bool isBlocked = at->totalBlockerLevelForFalling() > 0;
    if (!isBlocked && !(chip && (chip->chipType == ChipType::Chip || chip->isPickupElement()))) continue;
    SlotData& data = slotData_[static_cast<size_t>(board.Index(at->position))];
    ++data.score;
    data.fallingPickupScore = std::max(data.fallingPickupScore, far - steps);
    if (isBlocked) return;
  }
}

const Match3Goals::SlotData* Match3Goals::DataOf(const Slot* slot) const {
  if (!slot || slotData_.empty()) return nullptr;
  return &slotData_[static_cast<size_t>(slot->board->Index(slot->position))];
}

ActionScore Match3Goals::ActionScoreForDestroyingSlot(Slot* slot, bool isHavingCarpet,
                                                      bool includeNeighbours) const {
  const SlotData* data = DataOf(slot);
  if (!data) return {};
  ActionScore score = ScoreOf(*data, data->score, isHavingCarpet);
  if (includeNeighbours) score += ScoreOfNeighbours(*slot);
  return score;
}

ActionScore Match3Goals::ScoreOfNeighbours(Slot& slot) const {
  ActionScore score;
  for (Slot* neighbour : slot.neigbourSlots()) {
    if (neighbour->isDestroyedByMatchingNextTo())
      score += ActionScoreForDestroyingSlot(neighbour, false, false);
  }
  return score;
}

// Scores exchangeSlot as if it held the piece from slotToSwipe.
ActionScore Match3Goals::ActionScoreForDestroyingSwitchingSlots(Slot* exchangeSlot, Slot* slotToSwipe,
                                                                bool isHavingCarpet,
                                                                bool includeNeighbours) const {
  const SlotData* data = DataOf(exchangeSlot);
  const SlotData* swiped = DataOf(slotToSwipe);
  if (!data || !swiped) return {};
  ActionScore score = ScoreOf(*data, data->score - data->chipScore + swiped->chipScore, isHavingCarpet);
  if (includeNeighbours) score += ScoreOfNeighbours(*exchangeSlot);
  return score;
}

bool Match3Goals::IsDestroyingSlotCompleatingAGoal(Slot* slot, bool includeNeighbours) const {
  const SlotData* data = DataOf(slot);
  if (!data) return false;
  if (data->score > 0 && data->IsDestroyable()) return true;
  return includeNeighbours && std::ranges::any_of(slot->neigbourSlots(), [&](Slot* neighbour) {
           return neighbour->isDestroyedByMatchingNextTo() &&
                  IsDestroyingSlotCompleatingAGoal(neighbour, false);
         });
}

ActionScore Match3Goals::FreshActionScoreForDestroyingSlot(const Slot& slot) const {
  auto isHelped = [&](const CollectItemsGoal& goal) {
    return slot.IsCompatibleWithPickupGoal(goal.chipTypeDef());
  };
  return {.goalsCount = static_cast<int>(std::ranges::count_if(goals, isHelped)),
          .obstaclesDestroyed = slot.totalBlockerLevel()};
}

// Missiles.

template <class Value>
const std::vector<Slot*>& Match3Goals::BestSlots(Value value) {
  bestSlotsForSeekingMissle_.clear();
  int best = notATarget + 1;
  for (const SlotData& data : slotData_) {
    const int worth = data.slot ? value(data) : notATarget;
    if (worth < best) continue;
    if (worth > best) bestSlotsForSeekingMissle_.clear();
    best = worth;
    bestSlotsForSeekingMissle_.push_back(data.slot);
  }
  return bestSlotsForSeekingMissle_;
}

const std::vector<Slot*>& Match3Goals::BestSlotsForSeekingMissle(Match3Game& game, Slot& originSlot) {
  FillSlotData(game);
  const bool hasCarpet = IsCarpetAround(originSlot);
  const auto& best = BestSlots([&](const SlotData& data) {
    const int score = data.score + (hasCarpet ? data.carpetScore : 0);
    return score > 0 && data.IsDestroyable() ? score + data.fallingPickupScore : notATarget;
  });
  return best.empty() ? BestBlockers() : best;
}

const std::vector<Slot*>& Match3Goals::BestSlotsForSeekingMissleWithChip(Match3Game& game, Slot& originSlot,
                                                                         ChipType otherChipType) {
  FillSlotData(game);
  const bool hasCarpet = IsCarpetAround(originSlot);
  auto scoreOf = [&](const SlotData& data) { return data.score + (hasCarpet ? data.carpetScore : 0); };
  const auto& best = BestSlots([&](const SlotData& data) {
    if (data.slot == &originSlot || scoreOf(data) <= 0 || !data.IsDestroyable()) return notATarget;
    ActionScore sum;
    for (const Slot* hit : game.GetAreaOfEffect(otherChipType, data.slot->position)) {
      const SlotData& hitData = *DataOf(hit);
      sum.goalsCount += scoreOf(hitData) + data.fallingPickupScore;
      sum.obstaclesDestroyed += hitData.score == 0 && hitData.blockingLevel > 0;
    }
    return sum.GoalsAndObstaclesScore(2);
  });
  return best.empty() ? BestBlockers() : best;
}

const std::vector<Slot*>& Match3Goals::BestBlockers() {
  return BestSlots(
      [](const SlotData& data) { return data.blockingLevel > 0 ? data.blockingLevel : notATarget; });
}

}  // namespace QvMatch3
