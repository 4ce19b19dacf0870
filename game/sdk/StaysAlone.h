// A component that several scenes contain, so that any of them can be loaded first. The first instance
// outlives its scene, and later ones destroy their objects.
#pragma once

#include "engine/base/Static.h"
#include "engine/scene/World.h"
#include "game/Engine.h"

namespace Orvane::Utils {

template <class T>
class StaysAlone : public Component {
 public:
  static T* Instance() { return *instance; }  // null if no scene has had one

  void OnCreated() override {
    if (Instance()) return object().Destroy();
    *instance = static_cast<T*>(this);
    World::Keep(object());
  }

 private:
  static inline Static<Ref<T>> instance;
};

}  // namespace Orvane::Utils
