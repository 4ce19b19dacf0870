// The kinds of things that a board shows. Content has a template for each, or several by the kind of piece.
#pragma once

#include <cstdint>

namespace QvMatch3 {

enum class PieceType : int32_t {
  Chip,
  RocketPiece,
  PowerupChip,
  SlotLight,
  Net,
  MultiLayerItem,
  Pipe,
  JumpRamp,
  ConveyorBelt,
  SeekingMissile,
  ChipDestroyParticles,
  LightingBolt,
  FallingElementExit,
  SlotColorSlate,
  BurriedBunny,
  CarpetSpread,
  WallBlocker,
  ConveyorBeltPlate,
  MovingElement,
  SlotBackLight,
  LightingBoltChip,
  ChipFeather,
  LightingBoltPowerup,
  BubblePiece,
  MonsterElement,
  FlyingSaucer,
  HammerAnimation,
  Coin,
  MagicHatBomb,
  PointsDisplay,
  SpecialGenerator,
};

}  // namespace QvMatch3
