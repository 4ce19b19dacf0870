// A component that several scenes carry, so that each can be the first: the one that comes first stays for
// good, and later ones remove their objects.
#pragma once

#include "engine/base/Static.h"
#include "engine/scene/World.h"
#include "game/Engine.h"

namespace Orvane::Utils {

template <class T>
class StaysAlone : public Component {
 public:
  static T* Instance() { return *instance; }  // none in a scene that carries none

  void OnCreated() override {
    if (Instance()) return object().Destroy();
    *instance = static_cast<T*>(this);
    World::Keep(object());
  }

 private:
  static inline Static<Ref<T>> instance;
};

}  // namespace Orvane::Utils
