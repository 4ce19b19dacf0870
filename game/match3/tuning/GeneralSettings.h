// Tuning that belongs to no single piece, blocker or action.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

enum class BombRangeType : int32_t { Full, Circle, Diamond, Candy };
enum class SeekingRangeType : int32_t { Normal, Candy };

struct GeneralSettings {
  struct CameraShakeSettings {
    float magnitude = 1, roughness = 0;
    float fadeInTime = 0, fadeOutTime = 0;
    Vector3 posInfluence{0}, rotInfluence{0};

    FIELDS(magnitude, roughness, fadeInTime, fadeOutTime, posInfluence, rotInfluence)
  };

  // Sizes of pieces on their slots.
  float chipScaleMult = 1;
  float pickupScaleMult = 1;
  float bombScaleMult = 1;
  float trapScaleMult = 0.9f;  // on top of the others, while a blocker holds the piece

  float shakeScale = 0;

  bool preventAutomatchesIfPossible = false;
  bool strictAsPossibleToPrevent = false;
  bool waitTillBoardStopsForMatches = false;
  bool waitIfRocketHitsPowerup = false;

  // How the score on the screen counts up.
  float scoreSpeed = 40;
  float lerpSpeed = 2;

  std::optional<CameraShakeSettings> shakeSettings;

  FIELDS(chipScaleMult, pickupScaleMult, bombScaleMult, trapScaleMult, shakeScale,
         preventAutomatchesIfPossible, strictAsPossibleToPrevent, waitTillBoardStopsForMatches,
         waitIfRocketHitsPowerup, scoreSpeed, lerpSpeed, shakeSettings)

  static constexpr BombRangeType bombRangeType = BombRangeType::Diamond;
  static constexpr SeekingRangeType seekingRangeType = SeekingRangeType::Normal;
};

}  // namespace QvMatch3
