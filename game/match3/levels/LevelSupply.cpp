#include "game/match3/levels/LevelSupply.h"

#include <algorithm>

#include "game/match3/kinds/ChipTypeDef.h"
#include "game/match3/levels/ConveyorBelts.h"

namespace QvMatch3 {

std::string NamesOf(ChipType type, ItemColor color) {
  if (type == ChipType::Chip || type == ChipType::MonsterBlocker) {
    constexpr const char* colors[] = {"red", "green", "blue", "yellow", "purple", "orange"};
    const char* what = type == ChipType::Chip ? "pieces" : "monsters";
    if (color <= ItemColor::Orange) return Concat(colors[static_cast<size_t>(color)], " ", what);
    return color == ItemColor::AnyColor ? what : Concat(what, " in ", engine::ToText(color));
  }
  constexpr std::pair<ChipType, const char*> names[] = {
      {ChipType::Box, "boxes"},
      {ChipType::Chain, "chains"},
      {ChipType::BasketBlocker, "baskets"},
      {ChipType::RockBlocker, "rocks"},
      {ChipType::PickupGrass, "slates"},
      {ChipType::Carpet, "cells to carpet"},
      {ChipType::BurriedElement, "buried elements"},
      {ChipType::BunnyChip, "bunnies"},
      {ChipType::CookiePickup, "cookies"},
      {ChipType::FallingGingerbreadMan, "gingerbread men"},
      {ChipType::GrowingElementPiece, "flowers"},
      {ChipType::MoreMovesChip, "pieces with more moves"},
  };
  auto name = std::ranges::find(names, type, &std::pair<ChipType, const char*>::first);
  return std::string(name == std::end(names) ? engine::ToText(type) : name->second);
}

bool LevelSupply::IsEndless(const LevelDefinition& level, ChipType type, ItemColor color) {
  const bool isGenerated = CanFormColorMatches(type) || type == ChipType::BunnyChip;
  auto isMadeBy = [&](auto& table) {
    if (!isGenerated) return false;  // a table with this type yields plain pieces
    bool isAnyColor = !CanFormColorMatches(type) || color == ItemColor::AnyColor;
    return std::ranges::any_of(table, [&](auto& entry) {
      return entry.weight > 0 && entry.chipType == type && (isAnyColor || entry.itemColor == color);
    });
  };
  if (isMadeBy(level.generationSettings.chipSettings)) return true;
  if (type == ChipType::Chip && !level.generationSettings.isConfigured()) {
    if (color == ItemColor::AnyColor || static_cast<int>(color) < level.numChips) return true;
  }
  const auto belts = level.GetConveyorBelts();
  return std::ranges::any_of(level.boardSlots(), [&](auto& cell) {
    if (!belts.HasSlot(cell)) return false;
    if (!cell.IsMonsterInSlot(level)) {
      if (type == ChipType::GrowingElementPiece && cell.chipType == ChipType::GrowingElement) return true;
      if (type == ChipType::BunnyChip && cell.chipType == ChipType::MagicHat) return true;
    }
    auto& generator = cell.generatorSettings;
    if (!generator.isGeneratorOn) return false;
    if (type == ChipType::BunnyChip && generator.generateOnlyBunnies) return true;
    auto* own = level.GetGeneratorSlotSettings(generator.slotGeneratorSetupIndex);
    return own && own->weight > 0 && isMadeBy(own->chipSettings);
  });
}

int LevelSupply::CountAtStart(ChipType type, ItemColor color) const {
  if (!ChipTypeDef::HasColor(type) || color == ItemColor::AnyColor) return level_.CountChips(type);
  auto isWanted = [&](auto& thing) { return thing.itemColor == color; };
  if (type == ChipType::MonsterBlocker) {
    return static_cast<int>(std::ranges::count_if(level_.monsterElements.elements, isWanted));
  }
  return static_cast<int>(std::ranges::count_if(level_.boardSlots(), [&](auto& cell) {
    return flow_.HasSlot(cell.position) && !cell.IsMonsterInSlot(level_) && cell.chipType == type &&
           isWanted(cell);
  }));
}

std::string LevelSupply::Lack(ChipType type, ItemColor color, int count) const {
  if (IsEndless(level_, type, color)) return {};
  const int there = CountAtStart(type, color);
  if (there >= count && type == ChipType::Chip)
    return NamesOf(type, color) +
           ", but no new ones come, and a shuffle can change the colour of the last ones";
  if (there >= count) return {};
  if (there == 0) return NamesOf(type, color) + ", but the board has none that count";
  return Concat(count, " ", NamesOf(type, color), ", but the board has only ", there);
}

}  // namespace QvMatch3
