// The banner of a success: it comes in, stays for a moment, and leaves. The rules don't wait for it: its time
// on a board stands in the tuning (boardAnimationSettings), and its animation is made to fit.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Animator.h"
#include "game/Engine.h"

namespace QvMatch3 {

class WellDoneContainer : public Component {
 public:
  enum class AnimationType : int {
    InAndOout,        // a state to come in, a pause, a state to leave
    SingleAnimation,  // one state is all of it
    Director,         // a whole animation, which plays once
  };

  struct InitArguments {
    Callback<> onComplete;  // once it is hidden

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
