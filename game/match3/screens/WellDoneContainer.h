// The banner that celebrates a success: it appears, stays for a moment, and disappears. The rules don't wait
// for its animation. The tuning sets how much time it gets on a board (boardAnimationSettings), and the
// animation has to fit that.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Animator.h"
#include "game/Engine.h"

namespace QvMatch3 {

class WellDoneContainer : public Component {
 public:
  enum class AnimationType : int {
    InAndOout,        // inStateName, a pause, outStateName
    SingleAnimation,  // only inStateName
    Director,         // the director's one state, which plays once
  };

  struct InitArguments {
    Callback<> onComplete;  // called once the banner is hidden

    InitArguments(Callback<> onComplete = {}) : onComplete(std::move(onComplete)) {}
    void CallOnComplete() const { onComplete(); }
  };

  std::string inStateName, outStateName;
  Ref<Animator> animator;
  float centerDuration = 0;  // seconds between the two
  Ref<Animator> director;
  AnimationType animationType = AnimationType::InAndOout;

  void Show(InitArguments initArguments);
  void Hide();

  FIELDS(inStateName, outStateName, animator, centerDuration, director, animationType)

 private:
  InitArguments initArguments;
  Runner runningAnimation{*this};

  Steps DoShowAnimation();
  Steps DoShowSingleAnimation();
  Steps DoShowAnimatioDirector();
  void End();
};

}  // namespace QvMatch3
