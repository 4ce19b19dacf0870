// The way from the rooms to the cars. It is there once the first room is finished, and beckons until somebody
// has gone there; but only while there is a star to spend.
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
