#include "game/match3/rendering/Match3ParticleSystem.h"

#include <algorithm>

#include "engine/scene/Object.h"

namespace QvMatch3 {

void Match3ParticleSystem::Init() {
  if (std::exchange(initialized_, true)) return;
  Collect(object());
}

void Match3ParticleSystem::Collect(const Object& from) {
  if (auto* particles = from.Get<ParticleSystem>()) particleSystems_.push_back(particles);
  if (auto* trail = from.Get<Trail>()) trails_.push_back(trail);
  for (Object* child : from.children()) {
    if (includeHidden || child->activeSelf()) Collect(*child);
  }
}

void Match3ParticleSystem::StartParticleSystems() {
  Init();
  started_ = true;
}

const std::vector<Ref<ParticleSystem>>& Match3ParticleSystem::GetAllParticleSystems() {
  Init();
  return particleSystems_;
}

void Match3ParticleSystem::LetFade() {
  StartParticleSystems();
  for (auto& particles : particleSystems_) {
    if (particles) particles->emits = false;
  }
  for (auto& trail : trails_) {
    if (trail) trail->emits = false;
  }
}

void Match3ParticleSystem::OnFrame() {
  if (!started_) return;
  auto lives = [](auto& shown) { return shown && shown->IsAlive(); };
  if (!std::ranges::any_of(particleSystems_, lives) && !std::ranges::any_of(trails_, lives))
    object().Destroy();
}

}  // namespace QvMatch3
