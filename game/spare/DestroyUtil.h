// A list of objects that outlive the scenes.
#pragma once

#include "engine/base/Static.h"
#include "engine/scene/World.h"
#include "game/Engine.h"

namespace DestroyUtil {

inline Static<std::vector<Ref<Object>>> allObjects;

inline void KeepAcrossSceneLoads(Object* object) {
  if (!object) return;
  World::Keep(*object);
  allObjects->push_back(object);
}

}  // namespace DestroyUtil
