// Destroys its object when the effect is over, or when the object is switched off.
#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"

class DestroyParticleSystemAfterFinish : public Component {
 public:
  Ref<ParticleSystem> ps;  // null: the one on the same object

  void OnStarted() override {
    if (!ps) ps = object().Get<ParticleSystem>();
  }
  void OnFrame() override {
    if (ps && !ps->IsAlive()) DoDestroy();
  }
  void OnDisabled() override { DoDestroy(); }

  FIELDS(ps)

 private:
  bool isDestroying = false;

  void DoDestroy() {
    if (!std::exchange(isDestroying, true)) object().Destroy();
  }
};
