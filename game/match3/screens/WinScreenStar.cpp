#include "game/match3/screens/WinScreenStar.h"

#include "game/core/QvUtil.h"
#include "game/match3/tuning/Match3Settings.h"
#include "game/shell/QvSoundSystem.h"

namespace QvMatch3 {

void WinScreenStar::Show(bool isWon) {
  shown_ = {};
  QvUtil::Show(this);
  QvUtil::SetActive(image, isWon);
  QvUtil::SetActive(instead, !isWon);
  QvUtil::SetAlpha(image, 1);
  Transform& picture = image->transform();
  picture.SetLocalPosition(Vector3(0));
  picture.SetLocalScale(Vector3(1));
  picture.SetLocalEuler(Vector3(0));
}

Steps WinScreenStar::DoMoveTo(Ref<Transform> target, Ref<CurrencyDisplay> display, int64_t startStars,
                              int64_t endStars) {
  if (endStars <= startStars) co_return;
  shown_ = {display, startStars};
  const WinScreenSettings& settings = Match3Settings::instance()->winScreenSettings;
  co_await FlyTo(target, &image->transform(),
                 {.duration = settings.starTravelDuration,
                  .endScale = settings.starEndScale,
                  .turn = settings.starRotationAngle,
                  .bend = bend,
                  .way = way});
  QvUtil::SetAlpha(image, 0);  // the display's own star is shown from now on
  QvSoundSystem::Play(SFXType::RecieveStar);
  shown_.SetCount(endStars);
  co_await shown_.Greet();
}

}  // namespace QvMatch3
