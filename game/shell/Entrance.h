// Shows its children one after another, whenever the screen is shown. Each child has its own animation, which
// starts when the child appears. Nothing appears while a dialog hides the screen, because the half-finished
// screen would show through the dialog.
#pragma once

#include "engine/scene/Animator.h"
#include "game/Engine.h"

class Entrance : public Component {
 public:
  Ref<Animator> after;  // an animation to wait for; may be null
  float apart = 0.05f;  // seconds

  void LeaveOut(const Object& child);  // call this if it is hidden before its turn

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(after, apart)

 private:
  std::vector<Ref<Object>> waiting_;

  bool IsHidden() const;
  Steps Enter();
};
