// For the game, a closed dialog is gone at once. For the player, it leaves with an animation: a copy of its
// visible part stays behind, plays the animation and is destroyed.
#pragma once

#include "engine/scene/Animator.h"
#include "game/Engine.h"

// The visible part of a dialog or of a whole screen. Its animation has a state "Out", which calls End when it
// is over.
class FadingLook : public Component {
 public:
  bool hidesByAndBy() const;  // true for a whole screen that gradually covers the one behind it
  bool isIn() const;          // whether it has fully appeared

  void Leave();  // from now on it only blocks touches
  void End();

  void OnDisabled() override;

  HANDLERS(End)

 private:
  bool isLeaving_ = false;
};

class FadesAway : public Component {
 public:
  Ref<FadingLook> look;

  static FadingLook* LookOf(const Object* screen);  // null: it appears and disappears at once

  void OnDisabled() override;

  FIELDS(look)
};
