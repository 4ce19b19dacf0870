// The colour of a piece. Levels and goals store the name.
#pragma once

#include <cstdint>

enum class ItemColor : int32_t {
  Red,
  Green,
  Blue,
  Yellow,
  Purple,
  Orange,
  AdditionalElement,
  Turqoise,
  Brown,
  Magenta,
  Gray,

  Unknown = 100,  // powerups, pickups and whatever else has no colour
  Uncolored,
  Universal,
  AnyColor,
  RandomColor,  // in a level: the board chooses
};
