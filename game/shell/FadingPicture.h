// Lets an object fade out that the game hides at once: a copy of its picture stays in its place for a moment.
#pragma once

#include "engine/scene/Object.h"
#include "game/Engine.h"

class FadingPicture : public Component {
 public:
  static void Leave(const Object& shown);  // call this before hiding the object

  // Whether the copy includes this component. Particles are left out, because they would start again.
  static bool Shows(const Component& component);

  void OnFrame() override;
  void OnDisabled() override { object().DestroyAfterFrame(); }  // it must not reappear with its screen

 private:
  float shownFor_ = 0;  // seconds
};
