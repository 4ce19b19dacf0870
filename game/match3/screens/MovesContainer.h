// The banner that warns of the last moves. It appears, stays for a moment and disappears by itself.
#pragma once

#include "engine/scene/Animator.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"

namespace QvMatch3 {

class MovesContainer : public Component {
 public:
  Ref<Animator> animator;  // with the states InitialState, InAnimation and OutAnimation
  Ref<Label> label;
  float showTime = 0;  // seconds between InAnimation and OutAnimation

  void Show(const std::string& text);  // starts again if the banner is already shown
  void Reset();

  FIELDS(animator, label, showTime)

 private:
  Runner animation_{*this};

  Steps DoShow();
};

}  // namespace QvMatch3
