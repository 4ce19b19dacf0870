// All that is active and seen, from back to front. What lies in front of what is the same for the eye and for the
// finger: whoever looks for the topmost element at a point walks this list from its end.
#pragma once

#include <vector>

#include "engine/draw/Drawable.h"

namespace engine {

class DrawOrder {
 public:
  struct Entry {
    Drawable* drawable;
    DrawGroup* group;  // the nearest one on or above its object
    Sorting sorting;   // in effect
  };

  // As it is now. The list holds until objects come, go or are switched, so don't keep it.
  static const std::vector<Entry>& Get();
};

}  // namespace engine
