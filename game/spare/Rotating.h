// Components that rotate their objects.
#pragma once

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"

class RandomRotateOnEnable : public Component {
 public:
  Vector3 rotationAxis{0};
  float minRotation = 0, maxRotation = 0;  // degrees

  void OnEnabled() override {
    float angle = Random::Looks().Range(minRotation, maxRotation);
    if (glm::length(rotationAxis) == 0) return;
    transform().SetLocalRotation(glm::angleAxis(glm::radians(angle), glm::normalize(rotationAxis)));
  }

  FIELDS(rotationAxis, minRotation, maxRotation)
};

class RotateY : public Component {  // one degree per second
 public:
  void OnFrame() override {
    Vector3 angles = ToEuler(transform().Rotation());
    angles.y += Clock::FrameTime();
    transform().SetRotation(FromEuler(angles));
  }
};
