// A dialog is gone for the game the moment it is closed. What is seen of it leaves a little later: a picture
// of it stays behind, plays its leaving and goes.
#pragma once

#include "engine/scene/Animator.h"
#include "game/Engine.h"

// What is seen of a dialog, or of a whole screen. Its animation has a state "Out", which ends with the call
// of End.
class FadingLook : public Component {
 public:
  bool hidesByAndBy() const;  // all behind it, as a whole screen does whose animation begins with a way in
  bool isIn() const;          // it has come in

  void Leave();  // from now on it only keeps touches from what lies behind
  void End();

  HANDLERS(End)
};

class FadesAway : public Component {
 public:
  Ref<FadingLook> look;

  static FadingLook* LookOf(const Object* screen);  // none: it is there, or gone, at once

  void OnDisabled() override;

  FIELDS(look)
};
