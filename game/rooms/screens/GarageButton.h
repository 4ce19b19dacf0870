// The way from the rooms to the cars. It is there once the first room is finished. While there is a star to
// spend it beckons until somebody has gone there, and again when the house needs no more stars.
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
