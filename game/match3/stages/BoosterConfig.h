// A booster that is offered before a stage.
#pragma once

#include "engine/base/Fields.h"
#include "game/match3/kinds/ChipType.h"
#include "game/models/Match3Stages.h"

namespace QvMatch3 {

enum class BoosterType : int32_t { BombBooster, DiscoBooster, VerticalRocketBooster, SeekingMissle };

struct BoosterConfig {
  BoosterType boosterType = BoosterType::BombBooster;

  FIELDS(boosterType)

  ChipType chipType() const { return BoosterToChipType(boosterType); }

  static ChipType BoosterToChipType(BoosterType type) {
    switch (type) {
      case BoosterType::BombBooster:
        return ChipType::Bomb;
      case BoosterType::DiscoBooster:
        return ChipType::DiscoBall;
      case BoosterType::SeekingMissle:
        return ChipType::SeekingMissle;
      case BoosterType::VerticalRocketBooster:
        break;
    }
    return ChipType::VerticalRocket;
  }

  // The saved progress has other numbers. It has none for the seeking missile, which is saved as a rocket.
  static ProtoModels::BoosterType BoosterToProtoType(BoosterType type) {
    switch (type) {
      case BoosterType::BombBooster:
        return ProtoModels::BoosterType::BombBooster;
      case BoosterType::DiscoBooster:
        return ProtoModels::BoosterType::DiscoBooster;
      case BoosterType::SeekingMissle:
      case BoosterType::VerticalRocketBooster:
        break;
    }
    return ProtoModels::BoosterType::VericalRocketBooster;
  }
};

}  // namespace QvMatch3
