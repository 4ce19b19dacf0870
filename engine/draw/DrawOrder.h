// All that is active and seen, from back to front. What lies in front of what is the same for the eye and for
// the finger: whoever looks for the topmost element at a point walks this list from its end.
#pragma once

#include <vector>

#include "engine/draw/Drawable.h"

namespace engine {

class DrawOrder {
 public:
  struct Entry {
    Drawable* drawable;
    int group;        // the nearest one on or above its object, in Groups(); -1 for none
    int place;        // in the tree
    Sorting sorting;  // in effect
  };
  struct Group {
    DrawGroup* component;
    int outer;  // the next one above; it stands earlier in the list
  };

  // As it is now. The lists hold until objects come, go or are switched, so don't keep them.
  static const std::vector<Entry>& Get();
  static const std::vector<Group>& Groups();

  static int version();  // grows whenever Get() finds another order than before
};

}  // namespace engine
