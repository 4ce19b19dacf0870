#include "game/cars/screens/TasksButton.h"

#include "game/cars/screens/AssembleCarScreen.h"

void TasksButton::OnEnabled() {
  const bool canPay = object().GetAbove<AssembleCarScreen>()->CanPayPart();
  object().Get<Animator>()->Play(canPay ? "Beckons" : "Rests");
}
