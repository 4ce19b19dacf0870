#include "game/home/CardsButton.h"

#include "game/home/HomeScreen.h"

void CardsButton::OnEnabled() {
  picture->Play(object().GetAbove<HomeScreen>()->places().IsAnotherWaiting() ? "Beckons" : "Rests");
}
