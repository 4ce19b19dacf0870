// Controls all particles and trails of an effect together. It is on the effect's top object, and destroys
// that when the last of them has ended.
#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Trail.h"
#include "game/Engine.h"

namespace QvMatch3 {

class Match3ParticleSystem : public Component {
 public:
  bool includeHidden = false;  // also those below inactive objects

  void Init();  // finds particles and trails, the first time it is called
  void StartParticleSystems();
  const std::vector<Ref<ParticleSystem>>& GetAllParticleSystems();

  // Stops creating new particles, and lets the effect end once the rest has faded. For effects that travelled
  // with something that is gone.
  void LetFade();

  void OnFrame() override;

  FIELDS(includeHidden)

 private:
  std::vector<Ref<ParticleSystem>> particleSystems_;
  std::vector<Ref<Trail>> trails_;
  bool started_ = false, initialized_ = false;

  void Collect(const Object& from);
};

}  // namespace QvMatch3
