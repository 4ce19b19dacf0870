// A look of a widget: what is shown and what is hidden for it.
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
    void Apply(VisibilityHelper& visibility) const;  // when the helper completes

    FIELDS(action, visual)
  };

  std::vector<ObjectStyle> objects;  // in this order

  void Apply() const;
  void Apply(VisibilityHelper& visibility) const;

  FIELDS(objects)
};
