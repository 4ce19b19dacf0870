// Lets the objects on a panel appear after the panel itself, row by row from the top. Works for any panel.
//
// The panel's animation counts the time up from 0 while the rows appear. Afterwards, or without an animation,
// all rows are in place.
#pragma once

#include <vector>

#include "engine/base/Curve.h"
#include "engine/scene/Component.h"
#include "engine/ui/Group.h"

namespace engine {

class Rows : public Component {
 public:
  float time = arrived;
  float apart = 0.04f;  // seconds between two rows
  Curve rise{{{0, -60, 0, 800}, {0.2f, 6, 0, 0}, {0.32f, 0, 0, 0}}};
  Curve fade{{{0, 0, 0, 12}, {0.12f, 1, 0, 0}}};

  void OnAnimated() override;
  void OnDisabled() override;

  FIELDS(time, apart, rise, fade)

 private:
  static constexpr float arrived = 100;

  struct Part {
    Ref<Object> object;
    Ref<Group> group;
    int row;
    float alpha;             // its own
    Vector2 place, written;  // its own offset, and the one set here: other code may move the object, too
  };

  std::vector<Part> parts_;
  float shown_ = arrived;  // the time for which the parts are placed

  void Collect();
  void ShowAt(float to);
};

}  // namespace engine
