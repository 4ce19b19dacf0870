#include "game/spare/WinScreenAnimation.h"

#include "game/core/QvUtil.h"

void WinScreenAnimation::ShowAnimation(Callback<> whenHalfOver, Callback<> whenOver) {
  onMiddle = std::move(whenHalfOver);
  onEnd = std::move(whenOver);
  QvUtil::Show(this);
  QvUtil::Show(animationTransform);
  if (animationAnimator) animationAnimator->Play(stateNameToPlay);
  animationEnumerator.Start(WaitForEnd());
}

// If the animator changes its state or is missing, the animation also counts as ended, so that the caller
// never waits forever.
Steps WinScreenAnimation::WaitForEnd() {
  const auto isPlaying = [&] {
    return animationAnimator && animationAnimator->state() == stateNameToPlay &&
           animationAnimator->normalizedTime() < 1;
  };
  co_await NextFrame{};
  while (isPlaying()) {
    if (animationAnimator->normalizedTime() >= normalizedTimeOfMiddle) std::exchange(onMiddle, nullptr)();
    co_await NextFrame{};
  }
  std::exchange(onMiddle, nullptr)();
  std::exchange(onEnd, nullptr)();
  QvUtil::Hide(animationTransform);
  QvUtil::Hide(this);
}
