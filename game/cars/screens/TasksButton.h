// The button for what can be done next with the car. Its icon hops to catch the player's eye while the player
// can pay for a part.
#pragma once

#include "engine/scene/Object.h"
#include "game/Engine.h"

class TasksButton : public Component {
 public:
  void OnEnabled() override;

  FIELDS()
};
