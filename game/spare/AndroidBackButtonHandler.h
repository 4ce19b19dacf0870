// Leaves the game when the back key is pressed twice. For a scene whose screens don't answer the key: else
// both would.
#pragma once

#include "engine/scene/Component.h"
#include "game/Engine.h"

namespace Orvane::Utils {

class AndroidBackButtonHandler : public Component {
 public:
  double lastTime = 0;  // of the press that the hint came for; it stays while further ones ask to leave

  static double GetCurrentTimeInMills();  // on the player's clock, since 1970

  void OnFrame() override;
};

}  // namespace Orvane::Utils
