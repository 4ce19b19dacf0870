// Runs one frame of the world as the application does, for tests that need neither a window nor the web.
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
