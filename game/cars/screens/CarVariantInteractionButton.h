// The button that opens and closes a piece. It is shown only while the piece faces the player.
#pragma once

#include "game/cars/screens/HangingButton.h"

class CarVariantInteractionButton : public HangingButton {
 public:
  void Init(CarCamera& eye, CarModelSubpart& opening);
  void ButtonCallback_OnClick();

  HANDLERS(ButtonCallback_OnClick)

 protected:
  std::optional<Vector3> Anchor(const CarCamera& eye) const override;

 private:
  Ref<CarModelSubpart> subpart_;
};
