// The banner that warns of the last moves. It comes, stays for a moment and goes by itself.
#pragma once

#include "engine/scene/Animator.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"

namespace QvMatch3 {

class MovesContainer : public Component {
 public:
  Ref<Animator> animator;  // with the states InitialState, InAnimation and OutAnimation
  Ref<Label> label;
  float showTime = 0;  // between the two

  void Show(const std::string& text);  // anew, when it is there already
  void Reset();

  FIELDS(animator, label, showTime)

 private:
  Runner animation_{*this};

  Steps DoShow();
};

}  // namespace QvMatch3
