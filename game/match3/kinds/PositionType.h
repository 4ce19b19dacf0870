// The effects on a board, named by their cause. Content defines what each of them looks like.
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
  NetDestroy,  // a net counts as a box, but it tears
};

// Selects an effect. For some causes, it also depends on the thing that is affected.
struct ParticlesKind {
  PositionType positionType;
  std::optional<ChipType> chipType = {};
  ItemColor itemColor = ItemColor::Unknown;
  std::optional<int> level = {};
};

}  // namespace QvMatch3
