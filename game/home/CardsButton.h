// The way from a home to the list of all rooms, or cars. It beckons when this one is finished and another one
// waits.
#pragma once

#include "engine/scene/Animator.h"
#include "game/Engine.h"

class CardsButton : public Component {
 public:
  Ref<Animator> picture;

  void OnEnabled() override;

  FIELDS(picture)
};
