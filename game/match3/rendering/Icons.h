// The icons of the kinds of pieces, by which goals, generators and saucers show them. The tuning names them.
#pragma once

#include "engine/draw/Sprite.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

inline Sprite* IconOf(const Match3Settings& tuning, ChipType chipType, ItemColor itemColor) {  // or none
  const ChipDisplaySettings* display = tuning.GetChipDisplaySettings(chipType, itemColor);
  return display ? LoadAsset<Sprite>(display->displaySprite) : nullptr;
}

}  // namespace QvMatch3
