// On the splash: the pictures of the player's room are loaded, and who lives there, while he looks at the
// bar.
#pragma once

#include "engine/scene/Component.h"
#include "game/Engine.h"

class RoomAhead : public Component {
 public:
  void OnStarted() override;

 private:
  Steps Load();
};
