// A button that stays at a place of the car, even while that swings or the car turns.
#pragma once

#include <optional>

#include "game/cars/screens/CarCamera.h"

class HangingButton : public Component {
 public:
  Ref<RectTransform> buyButtonContanier;  // the button itself

  void OnLateFrame() override { SetPositionOfBuyButton(); }

  FIELDS(buyButtonContanier)

 protected:
  void HangOn(CarCamera& eye);

  // A place of the car; empty while there is nothing to press.
  virtual std::optional<Vector3> Anchor(const CarCamera& eye) const = 0;

 private:
  Ref<CarCamera> camera_;

  void SetPositionOfBuyButton();
};
