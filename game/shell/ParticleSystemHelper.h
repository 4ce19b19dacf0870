// Switches the flow of particles. Those that are there already live on.
#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"

namespace ParticleSystemHelper {

inline void SetEmmisionActive(ParticleSystem* ps, bool active) {
  if (ps) ps->emits = active;
}

// On it and below it. A child without particles ends its branch.
inline void SetEmmisionActiveRecursive(ParticleSystem* ps, bool active) {
  if (!ps) return;
  SetEmmisionActive(ps, active);
  for (Object* child : ps->object().children())
    SetEmmisionActiveRecursive(child->Get<ParticleSystem>(), active);
}

}  // namespace ParticleSystemHelper
