// The can as a solid thing beside the car: it hangs above the place that it sprays at, out of the finger's
// way, and swings after that.
#pragma once

#include "game/cars/model/CarScene.h"

class SprayCan {
 public:
  void Take(CarScene& scene, Material* paint);
  void Hide();

  // It is seen, and sprays at a place of the screen, as a pointer has it, so far ahead of the eye.
  void PointAt(Vector2 screen, float ahead, float time);

  Vector3 nozzle() const { return can_->transform().Position(); }  // in the world of the car

 private:
  Ref<CarScene> scene_;
  Ref<Object> can_;
  std::optional<Vector3> place_;  // of its nozzle, as the eye sees it; none: it comes from above
};
