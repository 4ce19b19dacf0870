// Asks to leave the game when the back key is pressed twice. Use it only in a scene whose screens don't
// handle the key, or both will react.
#pragma once

#include "engine/scene/Component.h"
#include "game/Engine.h"

namespace Orvane::Utils {

class AndroidBackButtonHandler : public Component {
 public:
  double lastTime = 0;  // when the hint was last shown

  static double GetCurrentTimeInMills();  // since 1970, on the player's clock

  void OnFrame() override;
};

}  // namespace Orvane::Utils
