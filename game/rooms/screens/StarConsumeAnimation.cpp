#include "game/rooms/screens/StarConsumeAnimation.h"

#include "game/core/QvUtil.h"
#include "game/match3/tuning/Eased.h"
#include "game/match3/tuning/Match3Settings.h"
#include "game/rooms/scene/DecoratingScene.h"
#include "game/shell/QvSoundSystem.h"

using QvMatch3::Eased;

void StarConsumeAnimation::Show(InitParams params) {
  initParams = std::move(params);
  QvUtil::Show(this);
  animationEnumerator.Start(DoAnimation());
}

Steps StarConsumeAnimation::DoAnimation() {
  const auto& settings = QvMatch3::Match3Settings::instance()->starConsumeSettings;
  VisualObjectBehaviour& thing = *initParams.visualItem->visualObjectBehaviour;
  const float arrival = settings.animationDelayDuration;
  bool isOldOneThere = thing.defaultVariation;  // the old look stays until the star arrives
  auto arrive = [&](float delay) {
    thing.SetVisualState();
    if (auto* look = thing.activeVariation())
      look->ScaleAnimation(delay, delay > 0, thing.visualObject.animationSettingsName());
  };
  isOldOneThere ? thing.ShowVariation(thing.defaultVariation) : arrive(arrival);
  priceIcon->Show(thing.visualObject.sceneObjectInfo.price.currency);
  QvUtil::SetAlpha(mainGroup, 1);
  QvUtil::Hide(whiteOutImage.get());

  const Vector3 start = transform().ToLocal(originStarTransform->Position());
  auto end = [&] {  // the room still moves, so this is asked in each frame
    return transform().ToLocal(initParams.visualItem->scene().PSDToWorldPoint(thing.iconHandlePosition()));
  };
  for (float time = 0;; time += co_await NextFrame{}) {
    const float way = Eased(settings.moveCurve, InverseLerp(0, settings.moveDuration, time));
    star->SetLocalScale(Vector3(LerpUnclamped(settings.moveStartScale, settings.moveEndScale, way)));
    star->SetLocalPosition(LerpUnclamped(start, end(), way));
    QvUtil::SetAlpha(mainGroup, Lerp(1.0f, settings.moveEndAlpha, way));
    if (time >= arrival && std::exchange(isOldOneThere, false)) arrive(0);
    if (time >= settings.moveDuration) break;
  }
  if (isOldOneThere) arrive(0);

  QvUtil::Show(whiteOutImage.get());
  QvSoundSystem::Play(SFXType::RecieveStar);
  for (float time = 0;; time += co_await NextFrame{}) {
    const float way = Eased(settings.scaleCurve, InverseLerp(0, settings.scaleDuration, time));
    star->SetLocalScale(Vector3(LerpUnclamped(settings.moveEndScale, settings.endScale, way)));
    star->SetLocalPosition(end());
    QvUtil::SetAlpha(mainGroup, settings.moveEndAlpha * (1 - Clamp01(way)));
    QvUtil::SetAlpha(whiteOutImage, settings.whiteoutAlphaEnd * Clamp01(way));
    if (time >= settings.scaleDuration) break;
  }
  QvUtil::Hide(this);
  initParams.onEnd();
}
