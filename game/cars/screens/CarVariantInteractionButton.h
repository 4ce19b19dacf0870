// Opens and closes a piece. It hangs on the piece, also while that swings or the car turns, and is seen from
// the side that the piece faces.
#pragma once

#include "game/cars/screens/CarCamera.h"

class CarVariantInteractionButton : public Component {
 public:
  Ref<RectTransform> buyButtonContanier;  // the button itself

  void Init(CarCamera& eye, CarModelSubpart& opening);
  void ButtonCallback_OnClick();

  void OnLateFrame() override { SetPositionOfBuyButton(); }

  HANDLERS(ButtonCallback_OnClick)
  FIELDS(buyButtonContanier)

 private:
  Ref<CarCamera> camera_;
  Ref<CarModelSubpart> subpart_;

  void SetPositionOfBuyButton();
};
