// The first screen behind the splash, until rooms and cars are the home.
#pragma once

#include "game/shell/UILayer.h"

class HomeScreen : public UILayer {
 public:
  void ButtonCallback_OnPlay();
  void OnGoBack(QvMatch3::NavigationManager& nav) override;  // asks whether to leave the game

  HANDLERS(ButtonCallback_OnPlay)

 private:
  Steps AskToLeave();
};
