// Lets a frame of the world go by, as the application does, where a test needs neither window nor web.
#pragma once

#include "engine/base/Clock.h"
#include "engine/scene/World.h"

inline void PassFrame(engine::SteppedClock& clock, double seconds) {
  clock.seconds += seconds;
  engine::Clock::BeginFrame();
  engine::World::BeginFrame();
  engine::World::RunFrame();
  engine::World::FreeDestroyed();
  engine::World::EndFrame();
}
