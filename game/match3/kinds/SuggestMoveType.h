// How a level sets its hints: which possible move they prefer, and how soon they are shown.
#pragma once

#include <cstdint>

namespace QvMatch3 {

enum class SuggestMoveType : int32_t {
  Normal,
  BombsFirst,
  HorizontalVerticalMissleFirst,
  SeekingMissleFirst,
  PreferBombs,
  MatchesWithoutPowerupCreate,
  GoodOnFirstAndLast2,
};
enum class ShowPotentialMatchSetting : int32_t {
  ShowFast,
  AllowToThink,
  AllowToThinkIncrease,
  MediumSpeed,
  FastMedium,
};

}  // namespace QvMatch3
