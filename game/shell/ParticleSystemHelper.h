// Switches the emission of particles on or off. Existing particles live on.
#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"

namespace ParticleSystemHelper {

inline void SetEmmisionActive(ParticleSystem* ps, bool active) {
  if (ps) ps->emits = active;
}

// Includes the children. A child without particles is skipped, with everything below it.
inline void SetEmmisionActiveRecursive(ParticleSystem* ps, bool active) {
  if (!ps) return;
  SetEmmisionActive(ps, active);
  for (Object* child : ps->object().children())
    SetEmmisionActiveRecursive(child->Get<ParticleSystem>(), active);
}

}  // namespace ParticleSystemHelper
