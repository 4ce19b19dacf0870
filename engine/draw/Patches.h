// The parts of the window that are painted again. There are only a few rectangles, since each one costs a
// pass over everything that is drawn.
#pragma once

#include <vector>

#include "engine/base/Maths.h"

namespace engine {

class Patches {
 public:
  void Add(Rect patch);  // in pixels; merged with another if both together are hardly larger

  const std::vector<Rect>& All() const { return all_; }

 private:
  std::vector<Rect> all_;
};

}  // namespace engine
