// A source of particles: whether it emits, and whether any of its particles still live. What they look like
// comes with the first effects.
#pragma once

#include "engine/scene/Component.h"

namespace engine {

class ParticleSystem : public Component {
 public:
  float duration = 1;  // of the emission, in seconds
  bool loop = false;
  float lifetime = 1;  // of a particle
  bool emits = true;

  // It, or one below it, still emits or has live particles.
  bool IsAlive() const;

  void OnEnabled() override { time_ = lastEmission_ = 0; }
  void OnFrame() override;

  FIELDS(duration, loop, lifetime, emits)

 private:
  float time_ = 0, lastEmission_ = 0;
};

}  // namespace engine
