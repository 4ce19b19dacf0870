#include "game/cars/screens/TasksButton.h"

#include "game/cars/screens/AssembleCarScreen.h"

void TasksButton::OnEnabled() {
  object().Get<Animator>()->Play(AssembleCarScreen::CanPayPart() ? "Beckons" : "Rests");
}
