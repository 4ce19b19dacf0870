// How many of the things for sale in a room or a car the player owns.
#pragma once

#include "engine/base/Maths.h"
#include "game/Engine.h"

struct ProgressState {
  int completed = 0, total = 0;

  float Progress(int removeCompleted) const {
    return InverseLerp(0, static_cast<float>(total), static_cast<float>(completed - removeCompleted));
  }
  float progress() const { return Progress(0); }
  bool isPassed() const { return completed >= total; }
};
