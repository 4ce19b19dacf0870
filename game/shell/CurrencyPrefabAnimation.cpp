#include "game/shell/CurrencyPrefabAnimation.h"

#include "game/core/QvUtil.h"

void CurrencyPrefabAnimation::Scaler::LocalScale(Transform& transform, float scale) const {
  const Vector3 own = transform.scale;
  transform.SetLocalScale({scaleX ? scale : own.x, scaleY ? scale : own.y, scaleZ ? scale : own.z});
}

void CurrencyPrefabAnimation::ShowAt(float share) {
  QvUtil::SetAlpha(canvasGroup, alphaCurve.Evaluate(share));
  if (targetTransform) scaler.LocalScale(*targetTransform, scaleCurve.Evaluate(share));
}

void CurrencyPrefabAnimation::Play(float delay, Callback<> onEnd) {
  animateInEnum.Start(DoPlay(delay, std::move(onEnd)));
}

Steps CurrencyPrefabAnimation::DoPlay(float delay, Callback<> onEnd) {
  ShowAt(0);
  co_await Seconds{delay};  // at least one frame, so that the start is seen
  for (float time = 0; time < duration;) {
    time += co_await NextFrame{};
    ShowAt(time / duration);
  }
  Stop();
  onEnd();
}
