// Fades and stills everything on and below its object at once: a dialog on its way in, a row that is not to
// be used.
#pragma once

#include "engine/draw/DrawGroup.h"

namespace engine {

class Group : public DrawGroup {
 public:
  float alpha = 1;             // at 0 it can't be touched either
  bool interactable = true;    // off: it keeps touches from what lies behind, but nothing in it reacts
  bool catchesTouches = true;  // off: touches go on to what lies behind

  float Alpha() const override { return alpha; }

  FIELDS(alpha, interactable, catchesTouches)
};

}  // namespace engine
