// The effects of a board, by the occasion for them. Content says which picture each occasion gets.
#pragma once

#include <cstdint>
#include <optional>

#include "game/match3/kinds/ChipType.h"
#include "game/match3/kinds/ItemColor.h"

namespace QvMatch3 {

enum class PositionType : int32_t {
  OnDestroyChip,
  OnExplosion,
  OnSeekingMissleExplosion,
  BoxDestroy,  // a layer of any blocker
  OnRocketStart,
  MagicHatCreate,
  PipeExitParticle,
  PipeEnterParticle,
  OnHammerHit,
  OnHammerPowerHit,
  BombCombine,
  ChipSwipeHorizontal,
  ChipSwipeVertical,
  MissleHitTarget,
  OnDestroyChipDiscoBomb,
  OnDestroyChipLightStart,
  OnDestroyChipPowerupCreate,
  BombCreate,
  BubblesDestroy,
  BubblesCreate,
  OnUIGoalCollected,
  BurriedElementBreak,
  PlacePowerupParticles,
  OnDestroyChipCollect,
  OnDestroyChipExplosion,
  OnDestroyChipRocket,
  BurriedElementTravelParticle,
  ChipTap,
  GoalComplete,
  NetDestroy,  // it counts as a box, but it tears
};

// Which effect to show: for some occasions it depends on what it happens to.
struct ParticlesKind {
  PositionType positionType;
  std::optional<ChipType> chipType = {};
  ItemColor itemColor = ItemColor::Unknown;
  std::optional<int> level = {};
};

}  // namespace QvMatch3
