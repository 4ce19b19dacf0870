#include "game/home/Homes.h"

#include "game/home/CardsButton.h"
#include "game/home/Completion.h"
#include "game/home/DragButton.h"
#include "game/home/HomeCard.h"
#include "game/home/StageHub.h"

void RegisterHomes() {
  Register<CardsButton>();
  Register<Completion>();
  Register<DragButton>();
  Register<HomeCard>();
  Register<StageHub>();
}
