// Keeps its object, for example a camera or a lamp, turned towards another object.
#pragma once

#include "engine/scene/Transform.h"
#include "game/Engine.h"

class CameraLookAt : public Component {
 public:
  Ref<Transform> lookAt;

  void OnLateFrame() override {  // both have their final positions by now
    const Vector3 way = lookAt ? lookAt->Position() - transform().Position() : Vector3(0);
    if (way != Vector3(0)) transform().SetRotation(glm::quatLookAtLH(glm::normalize(way), {0, 1, 0}));
  }

  FIELDS(lookAt)
};
