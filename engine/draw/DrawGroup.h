// Changes how everything on and below its object is seen. Canvases, alpha groups and scroll views are such.
// The renderer asks each group anew every frame, so that nobody has to announce a change.
#pragma once

#include <optional>

#include "engine/draw/Sorting.h"
#include "engine/scene/Component.h"

namespace engine {

class DrawGroup : public Component {
 public:
  virtual float Alpha() const { return 1; }  // multiplied with that of the groups above

  // For drawables without a sorting of their own; none: that of the group above.
  virtual std::optional<Sorting> SortingBelow() const { return {}; }

  // In the object's own units, and turned and scaled with it: nothing below is seen outside.
  virtual std::optional<Rect> Clip() const { return {}; }

  static constexpr int isDrawGroup = 32;  // a trait of the class, so that nobody has to cast to find out

  template <class T>
  static int TraitsOf() {
    return Component::TraitsOf<T>() | isDrawGroup;
  }
};

}  // namespace engine
