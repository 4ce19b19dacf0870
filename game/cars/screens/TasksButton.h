// What can be done next with the car. It beckons while that can be paid.
#pragma once

#include "engine/scene/Object.h"
#include "game/Engine.h"

class TasksButton : public Component {
 public:
  void OnEnabled() override;

  FIELDS()
};
