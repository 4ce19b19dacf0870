// How the level editor changes a level as a whole: its size, and all of its cells at once.
#include "engine/base/Random.h"
#include "game/match3/editor/LevelEditorVisualizer.h"
#include "game/match3/play/PopulateBoard.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {
namespace {

using Slots = LevelEditorVisualizer::Slots;

constexpr int leastSide = 3;  // of a trimmed level

// Gives the level new, fresh cells, and returns the old ones.
Slots Resize(LevelDefinition& level, LevelDefinition::Size size) {
  level.EnsureSizeAndInit();
  Slots before(level.boardSlots().begin(), level.boardSlots().end());
  level.size = size;
  level.slots.clear();
  level.EnsureSizeAndInit();
  return before;
}

void MoveByOffset(LevelDefinition& level, IntVector2 offset) {
  for (GeneratorSetup& setup : level.generatorSetups) setup.position += offset;
  for (auto& match : level.tutorialMatches) match.OffsetAllSlots(offset);
  level.burriedElements.MoveByOffset(offset);
  level.monsterElements.MoveByOffset(offset);
}

}  // namespace

void LevelEditorVisualizer::SetSlot(IntVector2 position,
                                    const LevelDefinition::SlotDefinition& slotDefinition) {
  level().SetSlot(position, slotDefinition);
}

void LevelEditorVisualizer::Grow(IntVector2 cells) {
  LevelDefinition& grown = level();
  const Slots before = Resize(grown, {grown.size.width + 2 * cells.x, grown.size.height + 2 * cells.y});
  CopyWithOffset(before, grown, cells);
}

void LevelEditorVisualizer::CopyWithOffset(const Slots& copyFrom, LevelDefinition& level, IntVector2 offset) {
  for (auto slot : copyFrom) {
    slot.position += offset;
    level.SetSlot(slot.position, slot);
  }
  MoveByOffset(level, offset);
}

void LevelEditorVisualizer::CopyWithOffsetBounds(const Slots& copyFrom, LevelDefinition& level,
                                                 IntVector2 offset) {
  for (auto slot : copyFrom) {
    slot.position += offset;
    if (level.size.Contains(slot.position)) level.SetSlot(slot.position, slot);
  }
  MoveByOffset(level, offset);
}

void LevelEditorVisualizer::ClearLevel() {
  LevelDefinition& cleared = level();
  cleared.slots.clear();
  cleared.burriedElements.elements.clear();
  cleared.tutorialMatches.clear();
  cleared.generatorSetups.clear();
  cleared.EnsureSizeAndInit();
}

void LevelEditorVisualizer::TrimLevel() {
  LevelDefinition& trimmed = level();
  trimmed.EnsureSizeAndInit();
  const LevelDefinition::Size size = trimmed.size;
  IntVector2 low{size.width - 1, size.height - 1}, high;
  for (auto& slot : trimmed.boardSlots()) {
    if (slot.slotType == SlotType::Empty) continue;
    low = {std::min(low.x, slot.position.x), std::min(low.y, slot.position.y)};
    high = {std::max(high.x, slot.position.x), std::max(high.y, slot.position.y)};
  }
  const LevelDefinition::Size kept{std::max(high.x - low.x + 1, leastSide),
                                   std::max(high.y - low.y + 1, leastSide)};
  if (kept == size) return;
  const Slots before = Resize(trimmed, kept);
  CopyWithOffsetBounds(before, trimmed, -low);
}

void LevelEditorVisualizer::PopulateBoardRandom() {
  LevelDefinition& populated = level();
  if (populated.numChips <= 0) return;
  RandomProvider random;
  random.SetSeed(Random::Game().Range(1, 1 << 30));
  PopulateBoard::Params params{
      .availableColors = std::vector<ItemColor>(static_cast<size_t>(populated.numChips)),
      .maxPotentialMatches = Match3Settings::instance()->maxPotentialMatchesAtStart,
      .randomProvider = &random};
  for (int color = 0; ItemColor & available : params.availableColors)
    available = static_cast<ItemColor>(color++);
  PopulateBoard populate;
  populate.RandomPopulate(populated, params);
  for (auto& slot : populated.slots) {
    if (slot.slotType == SlotType::Empty || slot.chipType != ChipType::RandomChip) continue;
    const auto* generated = populate.board.GetSlot(slot.position);
    if (!generated || !generated->isGenerated) continue;
    slot.chipType = ChipType::Chip;
    slot.itemColor = generated->itemColor;
  }
}

}  // namespace QvMatch3
