// What the back key does on a screen. A plain layer closes its screen, if it says so; where somebody waits
// for an answer, it does what a button there does.
#pragma once

#include "game/core/SFXType.h"
#include "game/shell/NavigationManager.h"

// For a component beside the layer that owes somebody an answer.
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
