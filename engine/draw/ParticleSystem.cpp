#include "engine/draw/ParticleSystem.h"

#include "engine/base/Clock.h"
#include "engine/scene/Object.h"

namespace engine {

void ParticleSystem::OnFrame() {
  time_ += Clock::FrameTime();
  if (emits && (loop || time_ <= duration)) lastEmission_ = time_;
}

bool ParticleSystem::IsAlive() const {
  bool emitting = emits && (loop || time_ < duration);
  if (emitting || time_ < lastEmission_ + lifetime) return true;
  for (Object* child : object().children()) {
    auto* below = child->Get<ParticleSystem>();
    if (below && below->enabled() && below->IsAlive()) return true;
  }
  return false;
}

}  // namespace engine
