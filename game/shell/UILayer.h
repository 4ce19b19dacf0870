// What the back key does on a screen. A plain layer closes its screen, if it says so.
#pragma once

#include "game/core/SFXType.h"
#include "game/shell/NavigationManager.h"

class UILayer : public Component {
 public:
  bool escToGoBack = false;
  SFXType backSound = SFXType::CancelPress;

  virtual void OnGoBack(QvMatch3::NavigationManager& nav);

  FIELDS(escToGoBack, backSound)
};
