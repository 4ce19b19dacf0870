// Sells a part of the car, from the place where that belongs. It is there while the part can be bought.
//
// Whoever hangs one on a car puts it beside the screen's other hanging buttons, and hands what is pressed to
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
