#include "game/match3/board/Match3Board.h"

#include <algorithm>

#include "game/match3/pieces/BubblesBoardComponent.h"
#include "game/match3/pieces/BurriedElements.h"
#include "game/match3/pieces/CarpetSpread.h"
#include "game/match3/pieces/MonsterElements.h"

namespace QvMatch3 {
namespace {

using ChipSettings = std::vector<LevelDefinition::ChipGenerationSettings::ChipSetting>;

// A random entry, with a probability in proportion to its weight. The list must not be empty.
const ChipSettings::value_type& PickByWeight(const ChipSettings& settings, Match3Board& board) {
  float sum = 0;
  for (auto& setting : settings) sum += setting.weight;
  float left = board.RandomRange(0.0f, sum);
  for (auto& setting : settings) {
    left -= setting.weight;
    if (left <= 0) return setting;
  }
  return settings.back();
}

}  // namespace

void Match3Board::MatchesInBoard::AddMatch(int currentMoveIndex) {
  matchesCount = currentMove == currentMoveIndex ? matchesCount + 1 : 1;
  currentMove = currentMoveIndex;
}

void Match3Board::TimedCounter::Update(float deltaTime) {
  timeLeft -= deltaTime;
  if (timeLeft <= 0) *this = {};
}

Match3Board::Match3Board(const Match3Settings& tuning)
    : tuning(tuning),
      burriedElements(arena.New<BurriedElements>()),
      monsterElements(arena.New<MonsterElements>()),
      carpet(arena.New<CarpetSpread>()) {}

void Match3Board::Init(IntVector2 size) {
  this->size = size;
  slots.assign(static_cast<size_t>(size.x * size.y), nullptr);
  findMatches.Init(*this);
  findMatchesOutside.Init(*this);
}

void Match3Board::SortSlots() {
  sortedSlotsUpdateList.clear();
  std::ranges::copy_if(slots, std::back_inserter(sortedSlotsUpdateList), [](Slot* slot) { return slot; });
  for (Slot* slot : sortedSlotsUpdateList) slot->FillMoveToSlots();
  for (Slot* slot : sortedSlotsUpdateList) slot->FillIncomingGravitySlots();
  for (Slot* slot : sortedSlotsUpdateList) slot->SetMaxDistanceToEnd();
  std::ranges::sort(sortedSlotsUpdateList, {},
                    [&](Slot* slot) { return std::pair(slot->maxDistanceToEnd, Index(slot->position)); });
}

int Match3Board::DistanceOutsideBoard(IntVector2 p) const {
  return std::max({0, -p.x, p.x - size.x + 1, -p.y, p.y - size.y + 1});
}

Vector3 Match3Board::LocalPositionOfCenter(IntVector2 p) const {
  return {(static_cast<float>(p.x) - static_cast<float>(size.x - 1) / 2) * slotPhysicalSize.x,
          (static_cast<float>(p.y) - static_cast<float>(size.y - 1) / 2) * slotPhysicalSize.y, 0};
}

Match3Board::ChipCreateParams Match3Board::RandomChip(
    const LevelDefinition::GeneratorSlotSettings& settings) {
  if (settings.chipSettings.empty()) return {};
  if (settings.weight < static_cast<float>(RandomRange(0, 100))) return {};
  auto& pick = PickByWeight(settings.chipSettings, *this);
  return {pick.chipType, pick.itemColor, settings.hasIce, settings.iceLevel};
}

Match3Board::ChipCreateParams Match3Board::RandomChip() {
  if (!generationSettings.isConfigured()) return {ChipType::Chip, RandomColor()};
  auto& pick = PickByWeight(generationSettings.chipSettings, *this);
  return {pick.chipType, pick.itemColor};
}

ItemColor Match3Board::RandomColor() {
  if (generationSettings.isConfigured())
    return PickByWeight(generationSettings.chipSettings, *this).itemColor;
  if (availableColors.empty()) return static_cast<ItemColor>(RandomRange(0, 5));
  return availableColors[static_cast<size_t>(RandomRange(0, static_cast<int>(availableColors.size())))];
}

bool Match3Board::isAnySlotMoving() const {
  return std::ranges::any_of(sortedSlotsUpdateList, &Slot::isMoving);
}

bool Match3Board::isBoardFullySettled() const {
  // In a long step a piece can set off and arrive within the same step. The pieces above it set off in the
  // next.
  auto hasJustArrived = [&](Slot* slot) {
    return slot->chip() && slot->lastMoveFrameIndex() == currentFrameIndex;
  };
  return currentMatchesCount == 0 && actionManager.ActionCount() == 0 && !isAnySlotMoving() &&
         std::ranges::none_of(sortedSlotsUpdateList, hasJustArrived);
}

bool Match3Board::isConveyorSuspended() const {
  if (isGameEnded) return true;
  if (isEndConditionReached) return false;  // the last move gets its belt step, too, without any bubbles
  return isInteractionSuspended ||
         (bubblesBoardComponent && bubblesBoardComponent->isWaitingForBubblesToBurst());
}

void Match3Board::ApplySlotGravityForAllSlots() {
  for (Slot* slot : sortedSlotsUpdateList) slot->ApplySlotGravity();
}

}  // namespace QvMatch3
