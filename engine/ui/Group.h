// Fades or disables everything on and below its object: a dialog that is opening, a row that is not in use.
#pragma once

#include "engine/draw/DrawGroup.h"

namespace engine {

class Group : public DrawGroup {
 public:
  float alpha = 1;             // at 0 it can't be touched either
  bool interactable = true;    // false: still blocks touches to the elements behind, but nothing in it reacts
  bool catchesTouches = true;  // false: touches reach the elements behind it

  float Alpha() const override { return alpha; }

  FIELDS(alpha, interactable, catchesTouches)
};

}  // namespace engine
