// How a belt shifts what lies on it.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "game/Engine.h"
#include "game/match3/tuning/SpriteSortingSettings.h"

namespace QvMatch3 {

struct ConveyorBeltSettings {
  int32_t slotsToExtendPastEndOfBoard = 2;  // stored, not read

  float delayBeforeMove = 0;
  float duration = 1;      // of a step to the next cell
  float pipeDuration = 1;  // half the time of the way through the pipes, and a third of a jump
  Curve travelCurve;
  Curve pipeTravelCurve;
  float pipeScale = 0.95f;                            // stored, not read
  float minTimeNotMoveBeforeCanStartConveyor = 0.4f;  // how long everything on the belt must have been still

  Color colorWhenActive;  // while a shift is due
  Color colorWhenMoved;
  float colorChangeSpeed = 5;

  // An open belt's last piece jumps to the first cell instead of taking the pipes.
  bool shouldJump = false;
  float orthoDirectionUp = 0;  // height of the jump
  Vector3 jumpScale{0};
  std::optional<SpriteSortingSettings> sortingSettings;
  Curve jumpUpCurve;  // evaluated from 0 to 0.5
  Curve jumpDistanceCurve;

  FIELDS(slotsToExtendPastEndOfBoard, delayBeforeMove, duration, pipeDuration, travelCurve, pipeTravelCurve,
         pipeScale, minTimeNotMoveBeforeCanStartConveyor, colorWhenActive, colorWhenMoved, colorChangeSpeed,
         shouldJump, orthoDirectionUp, jumpScale, sortingSettings, jumpUpCurve, jumpDistanceCurve)
};

}  // namespace QvMatch3
