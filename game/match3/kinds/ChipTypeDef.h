// Identifies a kind of thing that goals count: by its type, and for some types by its colour too. Goals and
// their counters are found by it.
#pragma once

#include "game/match3/kinds/ChipType.h"
#include "game/match3/kinds/ItemColor.h"

namespace QvMatch3 {

struct ChipTypeDef {
  ChipType chipType = ChipType::Chip;
  ItemColor itemColor = ItemColor::Red;

  // Only plain pieces and monsters are distinguished by colour.
  static constexpr bool HasColor(ChipType type) {
    return type == ChipType::Chip || type == ChipType::MonsterBlocker;
  }

  static constexpr ChipTypeDef Create(ChipType type, ItemColor color) {
    return {type, HasColor(type) ? color : ItemColor::Uncolored};
  }

  constexpr bool IsEqual(const ChipTypeDef& other) const {
    if (chipType != other.chipType) return false;
    return !HasColor(chipType) || itemColor == other.itemColor || itemColor == ItemColor::AnyColor ||
           other.itemColor == ItemColor::AnyColor;
  }
};

}  // namespace QvMatch3
