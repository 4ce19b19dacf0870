// A dialog is gone for the game the moment it is closed. What is seen of it leaves a little later: a picture of it stays
// behind, plays its leaving and goes.
#pragma once

#include "engine/scene/Animator.h"
#include "game/Engine.h"

class FadesAway : public Component {
 public:
  Ref<Animator> look;  // what is seen, with the states "In" and "Out"; the latter ends with the call of End

  void OnDisabled() override;

  FIELDS(look)
};

// On the picture that stays behind.
class FadingLook : public Component {
 public:
  void End();

  HANDLERS(End)
  FIELDS()
};
