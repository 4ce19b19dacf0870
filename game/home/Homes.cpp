#include "game/home/Homes.h"

#include "game/home/HomeScreen.h"

void RegisterHomes() {
  Register<HomeScreen>();
  Register<StageHub>();
}
