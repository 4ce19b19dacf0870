// All active drawables, from back to front. Drawing and touch use the same order: to find the topmost element
// at a point, search this list from its end.
#pragma once

#include <vector>

#include "engine/draw/Drawable.h"

namespace engine {

class DrawOrder {
 public:
  struct Entry {
    Drawable* drawable;
    int group;        // index in Groups() of the nearest one on or above its object; -1: none
    int place;        // in the tree
    Sorting sorting;  // in effect
  };
  struct Group {
    DrawGroup* component;
    int outer;  // index of the next one above, which is earlier in the list
  };

  // The current lists. They are valid until objects are added, removed or switched, so don't keep them.
  static const std::vector<Entry>& Get();
  static const std::vector<Group>& Groups();

  static int version();  // increases whenever Get() finds a different order
};

}  // namespace engine
