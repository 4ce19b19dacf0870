// What stands on a panel follows it in, row by row: what is lower comes later. It serves any panel, whatever
// is on it.
//
// An animation moves the time: from 0 on the rows come. At its end, or without any, all have arrived.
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
    Vector2 place, written;  // without and with what is still before it: somebody may move it meanwhile
  };

  std::vector<Part> parts_;
  float shown_ = arrived;  // the time that the parts stand at

  void Collect();
  void ShowAt(float to);
};

}  // namespace engine
