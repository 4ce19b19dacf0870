// On the top of an effect: all particles and trails below it, as one. The effect goes with the last of them.
#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Trail.h"
#include "game/Engine.h"

namespace QvMatch3 {

class Match3ParticleSystem : public Component {
 public:
  bool includeHidden = false;  // those below inactive objects too

  void Init();  // finds them; once
  void StartParticleSystems();
  const std::vector<Ref<ParticleSystem>>& GetAllParticleSystems();

  // Nothing new comes any more, and the effect goes once the rest has faded. For what travelled with
  // something that has gone.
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
