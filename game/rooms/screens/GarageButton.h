// The button that leads from the rooms to the cars. It is shown once the first room is complete. If the
// player has a star to spend, the icon hops to catch the player's eye: until the first visit to the cars, and
// again when all rooms are complete.
#pragma once

#include "engine/scene/Animator.h"
#include "game/Engine.h"

class GarageButton : public Component {
 public:
  Ref<Object> button;
  Ref<Animator> picture;

  void OnEnabled() override;
  void ButtonCallback_OnClick();

  HANDLERS(ButtonCallback_OnClick)
  FIELDS(button, picture)
};
