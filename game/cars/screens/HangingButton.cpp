#include "game/cars/screens/HangingButton.h"

#include "game/core/QvUtil.h"

void HangingButton::HangOn(CarCamera& eye) {
  camera_ = &eye;
  SetPositionOfBuyButton();
}

void HangingButton::SetPositionOfBuyButton() {
  const auto anchor = camera_ ? Anchor(*camera_) : std::nullopt;
  QvUtil::SetActive(buyButtonContanier.get(), anchor.has_value());
  if (anchor) buyButtonContanier->SetPosition(camera_->PlaceOf(*anchor));
}
