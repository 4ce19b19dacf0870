#include "game/shell/TutorialHandController.h"

#include "game/core/QvUtil.h"

namespace {

constexpr float fading = 0.15f;

}  // namespace

void TutorialHandController::Show(const InitArguments& arguments) {
  QvUtil::Show(this);
  initArguments = arguments;
  animation.Start(DoAnimation());
}

void TutorialHandController::Hide() {
  animation.Stop();
  QvUtil::Hide(this);
}

void TutorialHandController::FadeOut() {
  if (object().active()) animation.Start(DoFadeOut());
}

Steps TutorialHandController::DoAnimation() {
  do {
    QvUtil::Hide(widgetsToHide);
    if (trail) trail->Hide();  // no trail on the way back
    handContainer->SetLocalPosition(initArguments.startLocalPosition);
    QvUtil::Show(handContainer);
    QvUtil::SetAlpha(handAlpha, 1);
    if (settngs().scaleInDuration > 0) co_await ScaleIn();
    if (trail) trail->Show();
    if (initArguments.startLocalPosition != initArguments.endLocalPosition) co_await Move();
    co_await Rest();
  } while (initArguments.repeat);
  Hide();
}

Steps TutorialHandController::ScaleIn() {
  const Settings& settings = settngs();
  auto stand = [&](float share) {
    const float scale = settings.scaleInCurve.Evaluate(share);
    handContainer->SetLocalScale(Vector3(LerpUnclamped(settings.scaleHandFrom, settings.scaleHandTo, scale)));
    QvUtil::SetAlpha(handAlpha, Lerp(settings.alphaHandFrom, settings.alphaHandTo, share));
  };
  for (float time = 0; time < settings.scaleInDuration; time += co_await NextFrame{})
    stand(time / settings.scaleInDuration);
  stand(1);
  if (settings.delayAfterScale > 0) co_await Seconds{settings.delayAfterScale};
}

Steps TutorialHandController::Move() {
  const Settings& settings = settngs();
  auto stand = [&](float share) {
    handContainer->SetLocalPosition(LerpUnclamped(initArguments.startLocalPosition,
                                                  initArguments.endLocalPosition,
                                                  settings.moveCurve.Evaluate(share)));
    QvUtil::SetAlpha(handAlpha, Lerp(settings.fromAlphaMove, settings.toAlphaMove, share));
  };
  handContainer->SetLocalScale(Vector3(settings.scaleHandTo));
  for (float time = 0; time < settings.moveDuration; time += co_await NextFrame{})
    stand(time / settings.moveDuration);
  stand(1);
}

// The hand fades out before it starts again. This takes at least one frame, because a round may have no other
// pause.
Steps TutorialHandController::Rest() {
  const float wait = settngs().waitOnDestination;
  co_await Seconds{std::max(0.0f, wait - fading)};
  co_await Fade(std::min(wait, fading));
}

Steps TutorialHandController::Fade(float duration) {
  const float alpha = handAlpha ? handAlpha->alpha : 1;
  for (float time = duration; time > 0; time -= co_await NextFrame{})
    QvUtil::SetAlpha(handAlpha, alpha * time / duration);
}

Steps TutorialHandController::DoFadeOut() {
  co_await Fade(fading);
  Hide();
}
