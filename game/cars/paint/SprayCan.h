// The can as a solid thing beside the car. It stands there until it is needed. Then it hangs above the place
// that it sprays, out of the finger's way, and swings as it follows that place.
#pragma once

#include "game/cars/model/CarScene.h"

class SprayCan {
 public:
  void Take(CarScene& scene, Material* paint);
  void Hide();

  // Shows the can standing at a place on the screen, in a pointer's coordinates, however the car turns.
  void StandAt(Vector2 screen, float time);

  // Shows the can spraying at a place on the screen, at a distance in front of the camera.
  void PointAt(Vector2 screen, float ahead, float time);

  Vector3 nozzle() const { return can_->transform().Position(); }  // in the world of the car

 private:
  Ref<CarScene> scene_;
  Ref<Object> can_;
  std::optional<Vector3> place_;  // of its nozzle, in the camera's space; empty: it comes from below
  float raised_ = 0;              // 0: it stands, 1: it sprays

  Vector3 Through(Vector2 screen, float ahead) const;
  void Move(Vector3 goal, Vector3 target, float raised, float time);
};
