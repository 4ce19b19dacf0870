// The kind of a piece, and of everything else that a level can place or a goal can count.
// Levels and goals store the name.
#pragma once

#include <cstdint>

namespace QvMatch3 {

enum class ChipType : int32_t {
  Chip,  // the plain coloured piece
  Bomb,
  RandomChip,  // in a level: a piece whose colour the board chooses
  HorizontalRocket,
  VerticalRocket,
  DiscoBall,
  SeekingMissle,
  EmptyChipSlot,  // in a level: a cell that starts without a piece
  Box,            // also the goal type of nets
  Chain,
  BunnyChip,  // also released by magic hats
  CookiePickup,
  FallingGingerbreadMan,  // collected when it reaches an exit
  MagicHat,
  PickupGrass,     // goal type and look of the colour slate
  BurriedElement,  // goal type
  Carpet,          // goal type
  IceOnChip,       // look
  GrowingElement,
  GrowingElementPiece,  // goal type of the flowers that pieces carry
  EmptyConveyorSpace,
  MoreMovesChip,
  RockBlocker,
  BasketBlocker,
  Unknown,
  MonsterBlocker,
  MagicHatBomb,
  MagicHatSeekingMissle,
  MagicHatRocket,
  BasetBlockerWithBunny,  // look
  BoxEmpty,               // look
  BoxWithBurriedElement,  // look
  MonsterChip,            // a coloured piece that matches like a plain one
  SnowRockBlocker,        // a rock that also stops the spread of bubbles
};

constexpr bool IsRocket(ChipType type) {
  return type == ChipType::HorizontalRocket || type == ChipType::VerticalRocket;
}

constexpr bool IsPowerup(ChipType type) {
  return type == ChipType::Bomb || IsRocket(type) || type == ChipType::DiscoBall ||
         type == ChipType::SeekingMissle;
}

constexpr bool IsPickup(ChipType type) {
  return type == ChipType::BunnyChip || type == ChipType::CookiePickup || type == ChipType::MoreMovesChip;
}

constexpr bool IsRock(ChipType type) {
  return type == ChipType::RockBlocker || type == ChipType::SnowRockBlocker;
}

constexpr bool CanFormColorMatches(ChipType type) {
  return type == ChipType::Chip || type == ChipType::MonsterChip;
}

// Whether goals can ask for this type. Others are never counted.
constexpr bool CountsForGoals(ChipType type) {
  switch (type) {
    case ChipType::Box:
    case ChipType::Chain:
    case ChipType::BunnyChip:
    case ChipType::CookiePickup:
    case ChipType::FallingGingerbreadMan:
    case ChipType::PickupGrass:
    case ChipType::BurriedElement:
    case ChipType::Carpet:
    case ChipType::GrowingElementPiece:
    case ChipType::RockBlocker:
    case ChipType::MonsterBlocker:
      return true;
    default:
      return CanFormColorMatches(type);
  }
}

}  // namespace QvMatch3
