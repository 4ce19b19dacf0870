#include "game/spare/MoneyPickupAnimation.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "game/core/Localization.h"
#include "game/core/QvUtil.h"
#include "game/match3/tuning/Eased.h"
#include "game/match3/tuning/Match3Settings.h"

using QvMatch3::Eased;

namespace {

const QvMatch3::MoneyPickupAnimationSettings& Settings() {
  return QvMatch3::Match3Settings::instance()->moneyPickupAnimationSettings;
}

Vector3 Flat(float scale) {
  return {scale, scale, 1};
}

}  // namespace

void MoneyPickupAnimationMoney::Init(int place, Vector3 position, Style look, int count) {
  index = place;
  style = look;
  startLocalPosition = position;
  transform().SetLocalPosition(position);
  const bool isStar = look == Style::Star;
  QvUtil::ChangeText(bottomLabel,
                     isStar ? Orvane::Utils::Localization::GetTranslation("Domivo Star") : Concat(count));
  QvUtil::SetActive(starStyle.get(), isStar);
  QvUtil::SetActive(coinStyle.get(), !isStar);
  const auto symbols = std::ranges::find(stylePools, look, &StylePool::style);
  if (symbols == stylePools.end()) return;
  ComponentPool& pool = symbols->pool;
  const auto* heap = pool.parent ? pool.parent->object().rect() : nullptr;
  const Vector2 reach =
      heap && count > 1 ? Vector2(heap->rect().width, heap->rect().height) / 2.0f : Vector2(0);
  pool.Clear();
  for (int i = 0; i < count; ++i) {
    Random& random = Random::Looks();
    const Vector3 at(random.Range(-reach.x, reach.x), random.Range(-reach.y, reach.y), 0);
    if (Object* symbol = pool.Next(true)) symbol->transform().SetLocalPosition(at);
  }
  pool.HideNotUsed();
}

void MoneyPickupAnimation::Show(ShowParams params) {
  using Style = MoneyPickupAnimationMoney::Style;
  showParams = std::move(params);
  isInAnimationComplete = isInTranslateAnimation = false;
  std::vector<std::pair<Style, int>> elements;
  if (showParams.numberOfStars > 0) elements.emplace_back(Style::Star, showParams.numberOfStars);
  if (showParams.numberOfCoins > 0) elements.emplace_back(Style::Coin, showParams.numberOfCoins);

  coinPool.Clear();
  moneyElements.clear();
  const float middle = static_cast<float>(elements.size()) / 2;
  for (const auto& [style, count] : elements) {
    auto* bundle = coinPool.Next<MoneyPickupAnimationMoney>();
    const int place = static_cast<int>(moneyElements.size());
    bundle->Init(place, {(static_cast<float>(place) + 0.5f - middle) * elementWith, 0, 0}, style, count);
    QvUtil::Hide(bundle);
    moneyElements.push_back(bundle);
  }
  coinPool.HideNotUsed();
  QvUtil::Show(this);
  animationEnumerator.Start(DoInAnimation());
}

void MoneyPickupAnimation::Callback_OnClick() {
  if (isInAnimationComplete && !isInTranslateAnimation) TravelToAnimation();
}

void MoneyPickupAnimation::TravelToAnimation() {
  isInTranslateAnimation = true;
  animationEnumerator.Start(DoTravel());
}

// Each bundle pops in, and then bobs until it flies away.
Steps MoneyPickupAnimation::DoInAnimation() {
  const auto& settings = Settings();
  const float apart = settings.totalDelayForInAnimationIndexes / static_cast<float>(moneyElements.size());
  for (float time = 0;; time += co_await NextFrame{}) {
    bool isComplete = true;
    for (MoneyPickupAnimationMoney* bundle : moneyElements) {
      QvUtil::Show(bundle);
      const float own = time - apart * static_cast<float>(bundle->index),
                  bobbing = own - settings.inAnimationDuration;
      isComplete &= bobbing >= 0;
      bundle->transform().SetLocalScale(
          bobbing < 0
              ? LerpUnclamped(Flat(0), Vector3(1),
                              Eased(settings.inScaleCurve, InverseLerp(0, settings.inAnimationDuration, own)))
              : LerpUnclamped(Vector3(1), Flat(settings.bobScale),
                              Eased(settings.bobCurve, PingPong(bobbing, settings.bobDuration))));
    }
    isInAnimationComplete |= isComplete;
  }
}

Steps MoneyPickupAnimation::DoTravel() {
  const auto& settings = Settings();
  const float apart = settings.totalDelayForIndexes / static_cast<float>(moneyElements.size());
  for (MoneyPickupAnimationMoney* bundle : moneyElements)
    bundle->startTravelScale = bundle->transform().scale;
  for (float time = 0;; time += co_await NextFrame{}) {
    bool isComplete = true;
    for (MoneyPickupAnimationMoney* bundle : moneyElements) {
      const float own = time - apart * static_cast<float>(bundle->index);
      const float share = InverseLerp(0, settings.travelDuration, own);
      isComplete &= own >= settings.travelDuration;
      const Transform* destination = bundle->style == MoneyPickupAnimationMoney::Style::Star
                                         ? showParams.starDestinationTransform
                                         : showParams.coinDestinationTransform;
      if (!destination) continue;
      const Vector3 end = coinPool.parent->ToLocal(destination->Position());
      Transform& place = bundle->transform();
      place.SetLocalPosition(
          LerpUnclamped(bundle->startLocalPosition, end, Eased(settings.travelCurve, share)));
      place.SetLocalScale(LerpUnclamped(bundle->startTravelScale, Flat(settings.travelEndScale),
                                        Eased(settings.travelScaleCurve, share)));
    }
    if (isComplete) break;
  }
  QvUtil::Hide(this);
  showParams.onComplete();
}
