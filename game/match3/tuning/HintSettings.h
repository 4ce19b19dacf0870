// When a hint shows, and how.
#pragma once

#include "engine/base/Fields.h"
#include "game/Engine.h"
#include "game/match3/kinds/SuggestMoveType.h"

namespace QvMatch3 {

struct ShowPotentialMatchesSettings {
  // How long the player must have made no move, and no piece must have moved, before a hint is
  // shown. In seconds.
  struct ShowPotentialMatchTimes {
    float idleTimeBeforeShowMatch = 0;
    float boardIdleTimeBeforeShowMatch = 0;
  };

  // Times that a level can choose instead.
  struct ShowSettingsModifier {
    ShowPotentialMatchSetting setting = ShowPotentialMatchSetting::ShowFast;
    float idleTimeBeforeShowMatch = 0, boardIdleTimeBeforeShowMatch = 0;
    float idleTimeBeforePowerupCombine = 0, boardIdleTimeBeforePowerupCombine = 0;
    bool useMaxTime = false;             // the times grow with the player's moves
    int32_t userMovesBeforeMaxTime = 0;  // after this many moves they stop growing
    float idleTimeBeforeShowMatchMax = 0, boardIdleTimeBeforeShowMatchMax = 0;

    FIELDS(setting, idleTimeBeforeShowMatch, boardIdleTimeBeforeShowMatch, idleTimeBeforePowerupCombine,
           boardIdleTimeBeforePowerupCombine, useMaxTime, userMovesBeforeMaxTime, idleTimeBeforeShowMatchMax,
           boardIdleTimeBeforeShowMatchMax)
  };

  // A flash: the pieces grow, stay large, and shrink.
  float duration = 1;
  float scaleDownDuration = 0.5f;
  Curve scaleDownAnimation;
  float waitBetweenFlashes = 2;
  Curve scaleAnimation;
  bool useBrightness = false;
  float brightnessMax = 1;
  Curve brightnessCurve;
  float maxScale = 1.2f;
  int32_t maxFlashes = 10;  // the hint flashes once more than this
  float stayBigDuration = 0.5f;

  float idleTimeBeforeShowMatch = 2, boardIdleTimeBeforeShowMatch = 2;
  float idleTimeBeforePowerupCombine = 1, boardIdleTimeBeforePowerupCombine = 0.5f;

  // The nudge of the piece to move.
  float moveDuration = 1;  // one way
  float moveDistance = 0.5f;
  Curve moveCurve;
  float moveDelay = 0;

  std::vector<ShowSettingsModifier> showSettingsModifiers;

  FIELDS(duration, scaleDownDuration, scaleDownAnimation, waitBetweenFlashes, scaleAnimation, useBrightness,
         brightnessMax, brightnessCurve, maxScale, maxFlashes, stayBigDuration, idleTimeBeforeShowMatch,
         boardIdleTimeBeforeShowMatch, idleTimeBeforePowerupCombine, boardIdleTimeBeforePowerupCombine,
         moveDuration, moveDistance, moveCurve, moveDelay, showSettingsModifiers)

  ShowPotentialMatchTimes GetPotentialTimes(std::optional<ShowPotentialMatchSetting> setting,
                                            bool hasPowerupCombines, int userMovesCount) const;
};

}  // namespace QvMatch3
