#include "game/match3/levels/LevelDefinition.h"

#include <algorithm>

#include "game/match3/kinds/ChipTypeDef.h"
#include "game/match3/levels/ConveyorBelts.h"

namespace QvMatch3 {
namespace {

bool LiesBetween(IntVector2 cell, IntVector2 topLeft, IntVector2 bottomRight) {
  return cell.x >= topLeft.x && cell.x <= bottomRight.x && cell.y <= topLeft.y && cell.y >= bottomRight.y;
}

}  // namespace

bool GoalConfig::IsCompatible(const GoalConfig& other) const {
  return goalType == other.goalType && chipType == other.chipType &&
         (!ChipTypeDef::HasColor(chipType) || itemColor == other.itemColor);
}

IntVector2 LevelDefinition::BurriedElement::oppositeCornerPosition() const {
  IntVector2 turned = orientation == Orientation::Vertical ? size : size.orthogonal();
  return {position.x + turned.x - 1, position.y - turned.y + 1};
}

bool LevelDefinition::BurriedElement::ContainsPosition(IntVector2 cell) const {
  return LiesBetween(cell, position, oppositeCornerPosition());
}

bool LevelDefinition::BurriedElements::HasElementsUnderPosition(IntVector2 cell) const {
  return std::ranges::any_of(elements, [&](auto& element) { return element.ContainsPosition(cell); });
}

void LevelDefinition::BurriedElements::MoveByOffset(IntVector2 offset) {
  for (auto& element : elements) element.position += offset;
}

int LevelDefinition::BurriedElements::CountAllElements() const {
  int count = 0;
  for (auto& element : elements) count += element.size.x * element.size.y;
  return count;
}

IntVector2 LevelDefinition::MonsterElement::oppositeCornerPosition() const {
  return {position.x + size.x - 1, position.y - size.y + 1};
}

bool LevelDefinition::MonsterElement::ContainsPosition(IntVector2 cell) const {
  return LiesBetween(cell, position, oppositeCornerPosition());
}

bool LevelDefinition::MonsterElements::HasElementsUnderPosition(IntVector2 cell) const {
  return std::ranges::any_of(elements, [&](auto& element) { return element.ContainsPosition(cell); });
}

void LevelDefinition::MonsterElements::MoveByOffset(IntVector2 offset) {
  for (auto& element : elements) element.position += offset;
}

bool LevelDefinition::TutorialMatch::Contains(IntVector2 cell) const {
  return cell == slotToSwipe || cell == exchangeSlot || std::ranges::count(matchingSlots, cell) > 0;
}

void LevelDefinition::TutorialMatch::OffsetAllSlots(IntVector2 offset) {
  slotToSwipe += offset;
  exchangeSlot += offset;
  for (auto& slot : matchingSlots) slot += offset;
}

bool LevelDefinition::SlotDefinition::IsMonsterInSlot(const LevelDefinition& level) const {
  return level.monsterElements.HasElementsUnderPosition(position);
}

bool LevelDefinition::SlotDefinition::IsTakenForGood(const LevelDefinition& level) const {
  if (IsMonsterInSlot(level)) return false;  // boards create nothing below a monster
  switch (chipType) {
    case ChipType::MagicHat:
    case ChipType::GrowingElement:
      return true;
    case ChipType::MagicHatBomb:
    case ChipType::MagicHatRocket:
    case ChipType::MagicHatSeekingMissle:
      return magicHatItemsCount <= 0;  // otherwise it leaves with its last shot
    default:
      return false;
  }
}

bool LevelDefinition::SlotDefinition::CanTakeCarpet(const LevelDefinition& level) const {
  return slotType == SlotType::PlayingSpace && chipType != ChipType::EmptyConveyorSpace &&
         !isPartOfConveyor && !IsTakenForGood(level);
}

bool LevelDefinition::SlotDefinition::isFormingMatchesSuspended(const LevelDefinition& level) const {
  bool matches = CanFormColorMatches(chipType) || chipType == ChipType::RandomChip;
  return !matches || hasBox() || hasBubbles || hasSnowCover() || IsMonsterInSlot(level);
}

bool LevelDefinition::SlotDefinition::isMoveSuspended(const LevelDefinition& level) const {
  return hasBox() || hasChain() || hasNet() || hasIce() || hasBubbles || hasSnowCover() ||
         IsMonsterInSlot(level);
}

bool LevelDefinition::SlotDefinition::isHoldingPiece() const {
  return hasBox() || hasNet() || hasChain() || hasBubbles || hasSnowCover();
}

bool LevelDefinition::SlotDefinition::isCoveringBurried(const LevelDefinition& level) const {
  return hasColorSlate() || hasBox() || hasBubbles || hasSnowCover() ||
         (IsRock(chipType) && !IsMonsterInSlot(level));
}

void LevelDefinition::EnsureSizeAndInit() {
  auto cells = static_cast<size_t>(size.width) * static_cast<size_t>(size.height);
  if (slots.size() < cells) slots.resize(cells);
  for (size_t i = 0; i < cells; ++i) {
    auto place = static_cast<int32_t>(i);
    slots[i].position = {place % size.width, place / size.width};
  }
}

LevelDefinition LevelDefinition::Clone() const {
  LevelDefinition copy = *this;
  copy.lockLevelForEditing = false;
  copy.description = copy.notes = copy.tags = {};
  copy.versionIndex = 0;
  return copy;
}

void LevelDefinition::ExchangeBurriedElementsForSmallOnes() {
  std::vector<BurriedElement> small;
  for (auto& element : burriedElements.elements) {
    IntVector2 first = element.position, last = element.oppositeCornerPosition();
    for (int x = first.x; x <= last.x; ++x) {
      for (int y = last.y; y <= first.y; ++y) {
        small.push_back({{x, y}, {1, 1}, BurriedElement::Orientation::Vertical});
      }
    }
  }
  burriedElements.elements = std::move(small);
}

const LevelDefinition::SlotDefinition* LevelDefinition::GetSlot(IntVector2 position) const {
  if (!size.Contains(position)) return nullptr;
  auto index = static_cast<size_t>(position.x + position.y * size.width);
  return index < slots.size() ? &slots[index] : nullptr;  // a level that was enlarged by hand lacks cells
}

LevelDefinition::SlotDefinition* LevelDefinition::GetSlot(IntVector2 position) {
  return const_cast<SlotDefinition*>(std::as_const(*this).GetSlot(position));
}

void LevelDefinition::SetSlot(IntVector2 position, const SlotDefinition& slot) {
  *GetSlot(position) = slot;
}

const LevelDefinition::GeneratorSlotSettings* LevelDefinition::GetGeneratorSlotSettings(int index) const {
  auto place = static_cast<size_t>(index);  // a negative index becomes far too large
  return place < generatorSlotSettings.size() ? &generatorSlotSettings[place] : nullptr;
}

int LevelDefinition::portalIndexCount() const {
  int count = 0;
  for (auto& slot : slots) count = std::max(count, slot.portalEntranceIndex + 1);
  return count;
}

std::span<const LevelDefinition::SlotDefinition> LevelDefinition::boardSlots() const {
  auto cells = static_cast<size_t>(size.width) * static_cast<size_t>(size.height);
  return {slots.data(), std::min(cells, slots.size())};
}

std::vector<LevelDefinition::Portal> LevelDefinition::GetAllPortals() const {
  std::vector<Portal> portals;
  auto find = [&](auto isPartner) -> Portal& {
    auto found = std::ranges::find_if(portals, isPartner);
    return found == portals.end() ? portals.emplace_back() : *found;
  };
  for (auto& slot : boardSlots()) {
    if (slot.isPortalExit()) {
      find([&](auto& portal) { return portal.HasEntranceIndex(slot.portalExitIndex); }).exitSlot = &slot;
    }
    if (slot.isPortalEntrance()) {
      find([&](auto& portal) { return portal.HasExitIndex(slot.portalEntranceIndex); }).entranceSlot = &slot;
    }
  }
  return portals;
}

int LevelDefinition::CountChips(ChipType chipType) const {
  const ConveyorBelts belts = GetConveyorBelts();
  auto sum = [&](auto countIn) {
    int count = 0;
    for (auto& slot : boardSlots()) count += belts.HasSlot(slot) ? countIn(slot) : 0;
    return count;
  };
  // Pieces, and things that take their place. Boards create none below a monster.
  auto sumOfPieces = [&](auto countIn) {
    return sum([&](auto& slot) { return slot.IsMonsterInSlot(*this) ? 0 : countIn(slot); });
  };
  auto ofType = [&](const SlotDefinition& slot) { return slot.chipType == chipType ? 1 : 0; };

  switch (chipType) {
    case ChipType::BurriedElement:
      return burriedElements.CountAllElements();
    case ChipType::MonsterBlocker:
      return static_cast<int>(monsterElements.elements.size());
    case ChipType::FallingGingerbreadMan:
      return sumOfPieces(ofType) + static_cast<int>(extraFallingElements.fallingElementsList.size());
    case ChipType::Box:  // a net counts as a box of one layer
      return sum([](auto& slot) { return std::max(slot.boxLevel, 0) + (slot.hasNet() ? 1 : 0); });
    case ChipType::Chain:
      return sum([](auto& slot) { return std::max(slot.chainLevel, 0); });
    case ChipType::RockBlocker:  // every layer counts, and a snow rock is a rock
      return sumOfPieces([](auto& slot) { return IsRock(slot.chipType) ? slot.itemLevel + 1 : 0; });
    case ChipType::PickupGrass:  // a slate with one layer exists only if it hides something
      return sum([&](auto& slot) {
        bool isShown = slot.colorSlateLevel > 1 || burriedElements.HasElementsUnderPosition(slot.position);
        return slot.hasColorSlate() && isShown ? 1 : 0;
      });
    case ChipType::Carpet: {  // cells without carpet, if there is any carpet that could spread
      int free = 0, laid = 0;
      for (auto& slot : boardSlots()) {
        if (slot.CanTakeCarpet(*this)) ++(slot.hasCarpet ? laid : free);
      }
      return laid > 0 ? free : 0;
    }
    default:
      return sumOfPieces(ofType);
  }
}

}  // namespace QvMatch3
