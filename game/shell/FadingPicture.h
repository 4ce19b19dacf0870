// What is hidden from one moment to the next is gone for the game, and fades for the player: a picture of it
// stays where it was for a moment.
#pragma once

#include "engine/scene/Object.h"
#include "game/Engine.h"

class FadingPicture : public Component {
 public:
  static void Leave(const Object& shown);  // call it before the thing is hidden

  // What a picture is made of. Particles would begin anew in it.
  static bool Shows(const Component& component);

  void OnFrame() override;
  void OnDisabled() override { object().DestroyAfterFrame(); }  // else it would be there on the way back

 private:
  float shownFor_ = 0;  // seconds
};
