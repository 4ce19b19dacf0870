// Loads the pictures of the player's room, and Mia's model, while the splash screen shows its progress bar.
#pragma once

#include "engine/scene/Component.h"
#include "game/Engine.h"

class RoomAhead : public Component {
 public:
  void OnStarted() override;

 private:
  Steps Load();
};
