// The button that sells a part of the car, at the place where the part belongs. It is shown while the part
// can be bought.
//
// To use one, place it beside the screen's other hanging buttons, and let onBuy call
// AssembleCarScreen::VisualItemCallback_OnBuyItemPressed.
#pragma once

#include "engine/base/Callback.h"
#include "game/cars/screens/HangingButton.h"

class CarVisualItemButton : public HangingButton {
 public:
  void Init(CarCamera& eye, CarModelPart& sold, Callback<Ref<CarModelPart>> onBuy);
  void ButtonCallback_OnBuyButton();

  HANDLERS(ButtonCallback_OnBuyButton)

 protected:
  std::optional<Vector3> Anchor(const CarCamera& eye) const override;

 private:
  Ref<CarModelPart> part_;
  Callback<Ref<CarModelPart>> onBuy_;
};
