// Finds the icon by which goals, generators and saucers show a kind of piece. The tuning names it.
#pragma once

#include "engine/draw/Sprite.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

inline Sprite* IconOf(const Match3Settings& tuning, ChipType chipType, ItemColor itemColor) {  // may be null
  const ChipDisplaySettings* display = tuning.GetChipDisplaySettings(chipType, itemColor);
  return display ? LoadAsset<Sprite>(display->displaySprite) : nullptr;
}

}  // namespace QvMatch3
