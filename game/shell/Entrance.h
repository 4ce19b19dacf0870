// What stands on a screen comes in one after the other, whenever the screen is shown. Each thing has a motion
// of its own, which starts when it appears. Below a dialog that hides the screen nothing comes in: it would
// shine through as it was half-way.
#pragma once

#include "engine/scene/Animator.h"
#include "game/Engine.h"

class Entrance : public Component {
 public:
  Ref<Animator> after;  // what ends first; none: nothing
  float apart = 0.05f;  // seconds

  void LeaveOut(const Object& child);  // somebody hides it before it was its turn

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(after, apart)

 private:
  std::vector<Ref<Object>> waiting_;

  bool IsHidden() const;
  Steps Enter();
};
