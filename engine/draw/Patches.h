// The parts of the window that are painted anew: few rectangles, since each costs a walk over all that is
// drawn.
#pragma once

#include <vector>

#include "engine/base/Maths.h"

namespace engine {

class Patches {
 public:
  void Add(Rect patch);  // in pixels; joined with another where both together are hardly larger

  const std::vector<Rect>& All() const { return all_; }

 private:
  std::vector<Rect> all_;
};

}  // namespace engine
