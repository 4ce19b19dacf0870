#include "game/match3/screens/Match3GameStarter.h"

#include "game/match3/screens/GameScreen.h"

namespace QvMatch3 {

void Match3GameStarter::GoToMainScene() {
  if (auto* screen = Registered<GameScreen>()) screen->LeaveForGood();
  World::LoadInBackground("Splash");
}

}  // namespace QvMatch3
