// The can as a solid thing beside the car: it stands there until it is needed. Then it hangs above the place
// that it sprays at, out of the finger's way, and swings after that.
#pragma once

#include "game/cars/model/CarScene.h"

class SprayCan {
 public:
  void Take(CarScene& scene, Material* paint);
  void Hide();

  // It is seen, and stands at a place of the screen, as a pointer has it, however the car turns.
  void StandAt(Vector2 screen, float time);

  // It is seen, and sprays at such a place, so far ahead of the eye.
  void PointAt(Vector2 screen, float ahead, float time);

  Vector3 nozzle() const { return can_->transform().Position(); }  // in the world of the car

 private:
  Ref<CarScene> scene_;
  Ref<Object> can_;
  std::optional<Vector3> place_;  // of its nozzle, as the eye sees it; none: it comes from below
  float raised_ = 0;              // 0: it stands, 1: it sprays

  Vector3 Through(Vector2 screen, float ahead) const;
  void Move(Vector3 goal, Vector3 target, float raised, float time);
};
