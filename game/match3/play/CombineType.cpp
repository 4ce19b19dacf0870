#include "game/match3/play/CombineType.h"

#include "game/match3/pieces/Chip.h"

namespace QvMatch3 {

CombineType CombineTypeOf(ChipType one, ChipType other) {
  auto count = [&](auto isSuch) { return isSuch(one) + isSuch(other); };
  const int missiles = count([](ChipType type) { return type == ChipType::SeekingMissle; });
  const int rockets = count(IsRocket);
  const int bombs = count([](ChipType type) { return type == ChipType::Bomb; });
  const int discoBalls = count([](ChipType type) { return type == ChipType::DiscoBall; });

  if (missiles == 2) return CombineType::DoubleSeekingMissle;
  if (rockets == 2) return CombineType::DoubleRocket;
  if (bombs == 2) return CombineType::DoubleBomb;
  if (discoBalls == 2) return CombineType::DoubleDiscoBall;
  if (discoBalls && count(CanFormColorMatches)) return CombineType::DiscoBallColor;
  if (discoBalls && missiles) return CombineType::DiscoBallSeekingMissle;
  if (discoBalls && rockets) return CombineType::DiscoBallRocket;
  if (discoBalls && bombs) return CombineType::DiscoBallBomb;
  if (missiles && rockets) return CombineType::RocketSeekingMissle;
  if (bombs && rockets) return CombineType::RocketBomb;
  if (missiles && bombs) return CombineType::BombSeekingMissle;
  return CombineType::Unknown;
}

CombineType CombineTypeOf(const Chip* one, const Chip* other) {
  return one && other ? CombineTypeOf(one->chipType, other->chipType) : CombineType::Unknown;
}

}  // namespace QvMatch3
