// Base class of components that change how everything on and below their object is drawn: canvases, alpha
// groups and scroll views. The renderer queries each group in every frame, so a change needs no notification.
#pragma once

#include <optional>

#include "engine/draw/Sorting.h"
#include "engine/scene/Component.h"

namespace engine {

class DrawGroup : public Component {
 public:
  virtual float Alpha() const { return 1; }  // multiplied with that of the groups above

  // For drawables without their own sorting; absent: that of the group above.
  virtual std::optional<Sorting> SortingBelow() const { return {}; }

  // A rectangle in the object's own units. Nothing below the object is drawn outside it.
  virtual std::optional<Rect> Clip() const { return {}; }

  static constexpr int isDrawGroup = 32;  // a trait of the class, which is faster to check than a cast

  template <class T>
  static int TraitsOf() {
    return Component::TraitsOf<T>() | isDrawGroup;
  }
};

}  // namespace engine
