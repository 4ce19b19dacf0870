#include "game/match3/pieces/BubblesBoardComponent.h"

#include <algorithm>

#include "game/match3/board/Match3Board.h"
#include "game/match3/pieces/LayeredBlockers.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {
namespace {

bool HasBubble(const Slot* slot) {
  return slot->GetSlotComponent<BubblesPieceBlocker>();
}

bool IsFree(const Slot* slot) {
  return !slot->isSlotGravitySuspended() && !slot->isSlotSwapSuspended() && !slot->isDestroySuspended() &&
         !slot->isPlaceBubbleSuspended();
}

}  // namespace

bool BubblesBoardComponent::isWaitingForBubblesToBurst() {
  return isSpreadPending() && !isAnyBubbleBurst && !isCleared();
}

void BubblesBoardComponent::CancelSpread() {
  movesCountWhenTookAction_ = game_->board.userMovesCount;
}

void BubblesBoardComponent::OnUserMadeMove() {
  if (isCleared()) return CancelSpread();
  if (!FreeSlotsNextToBubbles().empty()) return;
  CancelSpread();
  isAnyBubbleBurst = false;
}

void BubblesBoardComponent::Update(float) {
  Match3Board& board = game_->board;
  if (!isSpreadPending() || board.isBubblesSuspended() || !board.isBoardFullySettled()) return;
  CancelSpread();
  if (std::exchange(isAnyBubbleBurst, false)) return;

  auto& free = FreeSlotsNextToBubbles();
  if (free.empty()) return;
  Slot& slot = *free[static_cast<size_t>(board.RandomRange(0, static_cast<int>(free.size())))];
  game_->pieces.AddBubblesToSlot(slot);
  game_->CreateParticles(slot.localPositionOfCenter(), {PositionType::BubblesCreate});
  game_->Play(SFXType::SnowCreate);
}

bool BubblesBoardComponent::isSpreadPending() const {
  return movesCountWhenTookAction_ < game_->board.userMovesCount;
}

bool BubblesBoardComponent::isCleared() {
  return isCleared_ = isCleared_ || std::ranges::none_of(game_->board.sortedSlotsUpdateList, HasBubble);
}

// A slot next to two bubbles is listed twice, so it is twice as likely to be chosen.
const std::vector<Slot*>& BubblesBoardComponent::FreeSlotsNextToBubbles() {
  free_.clear();
  for (Slot* slot : game_->board.sortedSlotsUpdateList) {
    if (HasBubble(slot)) std::ranges::copy_if(slot->neigbourSlots(), std::back_inserter(free_), IsFree);
  }
  return free_;
}

}  // namespace QvMatch3
