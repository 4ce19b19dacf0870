// How pieces travel through the pipes of portals and belts, and how the pipes look meanwhile.
#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct PipeSettings {
  struct ColorSettings {
    Color color;

    FIELDS(color)
  };

  float gravity = 10;
  float maxVelocity = 0;
  float minVelocity = 0;
  float maxContinueVelocity = 0;  // highest speed that a piece keeps when it falls on after the pipe

  // Scales of the piece along and across its way, and of the pipe around it.
  float scale = 0.9f;
  float orthoScale = 1;
  float pipeScale = 1.05f;

  Vector3 offsetPosition{0};
  Curve offsetCurve;  // evaluated from 0 to 0.5

  std::vector<ColorSettings> colorSettings;

  FIELDS(gravity, maxVelocity, minVelocity, maxContinueVelocity, scale, orthoScale, pipeScale, offsetPosition,
         offsetCurve, colorSettings)

  // Portals and belts take the colours in turn. White if there are none.
  Color GetColor(int index) const {
    return colorSettings.empty() ? Color{}
                                 : colorSettings[static_cast<size_t>(index) % colorSettings.size()].color;
  }
};

}  // namespace QvMatch3
