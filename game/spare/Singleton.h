// Base of a component with a single instance: the first one in the loaded scenes, or else a new one on an
// object that outlives them.
#pragma once

#include "engine/base/Static.h"
#include "engine/scene/World.h"
#include "game/Engine.h"

namespace Orvane::Utils {

template <class T>
class Singleton : public Component {
 public:
  static T* Instance() {
    if (*instance) return *instance;
    *instance = World::Find<T>();
    if (*instance) return *instance;
    Object* object = World::Create("[Singleton]");
    World::Keep(*object);
    return *instance = object->Add<T>();
  }
  static void SetInstance(T* other) { *instance = other; }

 private:
  static inline Static<Ref<T>> instance;
};

}  // namespace Orvane::Utils
