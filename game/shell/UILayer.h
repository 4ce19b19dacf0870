// Defines what the back key does on a screen. If escToGoBack is set, the key closes the screen, or calls the
// screen's IBackKeyListener if there is one.
#pragma once

#include "game/core/SFXType.h"
#include "game/shell/NavigationManager.h"

// Implemented by a component beside the UILayer that handles the back key itself.
class IBackKeyListener {
 public:
  virtual ~IBackKeyListener() = default;
  virtual void OnBackKey() = 0;
};

class UILayer : public Component {
 public:
  bool escToGoBack = false;
  SFXType backSound = SFXType::CancelPress;

  virtual void OnGoBack(QvMatch3::NavigationManager& nav);

  FIELDS(escToGoBack, backSound)
};
