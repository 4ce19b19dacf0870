// One look of a widget: which of its objects are shown and which are hidden.
#pragma once

#include <vector>

#include "engine/scene/Transform.h"
#include "game/Engine.h"

class VisibilityHelper;

class VisualStyleSet {
 public:
  struct ObjectStyle {
    enum class Action : int { Show, Hide };

    Action action = Action::Show;
    Ref<Transform> visual;

    void Apply() const;
    void Apply(VisibilityHelper& visibility) const;  // takes effect in visibility.Complete()

    FIELDS(action, visual)
  };

  std::vector<ObjectStyle> objects;  // applied in this order

  void Apply() const;
  void Apply(VisibilityHelper& visibility) const;

  FIELDS(objects)
};
