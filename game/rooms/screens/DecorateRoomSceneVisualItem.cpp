#include "game/rooms/screens/DecorateRoomSceneVisualItem.h"

#include "engine/base/Clock.h"
#include "game/core/QvUtil.h"
#include "game/match3/tuning/Eased.h"
#include "game/match3/tuning/Match3Settings.h"
#include "game/rooms/screens/DecorateRoomScreen.h"

namespace {

constexpr float rate = 10;  // frames a second without end: each one costs power while the home is at rest

}  // namespace

void DecorateRoomSceneVisualItem::Init(VisualObjectBehaviour& thing, DecorateRoomScreen& owner, int place,
                                       float delay) {
  visualObjectBehaviour = &thing;
  screen = &owner;
  index = place;
  QvUtil::Hide(widgetsToHide);
  const SingleCurrencyPrice& price = thing.visualObject.sceneObjectInfo.price;
  QvUtil::ChangeText(priceLabel, price.cost);
  priceIcon->Show(price.currency);
  QvUtil::SetActive(buyButtonContanier.get(), CanBeBought());
  Place();
  thing.SetVisualState();
  thing.SetMarkersActive(false);
  animationCoroutine.Start(DoAnimation(delay));
}

const DecoratingScene& DecorateRoomSceneVisualItem::scene() const {
  return *visualObjectBehaviour->object().GetAbove<DecoratingScene>();
}

bool DecorateRoomSceneVisualItem::CanBeBought() const {
  auto& thing = visualObjectBehaviour->visualObject;
  return visualObjectBehaviour->isPlayerControlledObject() && !thing.isOwned() && thing.IsUnlocked(scene());
}

void DecorateRoomSceneVisualItem::HideButton() {
  QvUtil::Hide(buyButtonContanier.get());
}

void DecorateRoomSceneVisualItem::ShowMarkers() {
  visualObjectBehaviour->SetMarkersActive(true);
}

void DecorateRoomSceneVisualItem::ButtonCallback_OnBuyButton() {
  screen->VisualItemCallback_OnBuyItemPressed(*this);
}

void DecorateRoomSceneVisualItem::OnLateFrame() {
  if (visualObjectBehaviour) Place();
}

void DecorateRoomSceneVisualItem::Place() {
  if (!buyButtonContanier->object().activeSelf()) return;
  const Vector3 place = scene().PSDToWorldPoint(visualObjectBehaviour->iconHandlePosition());
  buyButtonContanier->SetLocalPosition(transform().ToLocal(place));
  buyButtonContanier->SetLocalScale(visualObjectBehaviour->iconHandleScale());
  buyButtonContanier->SetLocalEuler(visualObjectBehaviour->iconHandleRotation());
}

// The button pops up after those before it, and then moves without end.
Steps DecorateRoomSceneVisualItem::DoAnimation(float delay) {
  const auto& settings = QvMatch3::Match3Settings::instance()->visualItemAnimationSettings;
  animationOffsetTransform->SetLocalPosition(Vector3(0));
  animationTransform->SetLocalScale(settings.startScale);
  float time = 0;
  for (const float wait : {delay, settings.delayPerIndex * static_cast<float>(index)}) {
    while (time <= wait) time += co_await NextFrame{};
    time -= wait;
  }
  if (!visualObjectBehaviour) co_return;  // the room was unloaded, for progress from another device
  visualObjectBehaviour->SetMarkersActive(CanBeBought());
  for (; time <= settings.durationOfPop; time += co_await NextFrame{}) {
    const float share = QvMatch3::Eased(settings.popCurve, InverseLerp(0, settings.durationOfPop, time));
    animationTransform->SetLocalScale(LerpUnclamped(settings.startScale, Vector3(1), share));
  }
  for (time = 0;; time += co_await NextFrame{}) {
    if (!Clock::IsDue(rate)) continue;
    const float share = QvMatch3::Eased(settings.loopCurve, PingPong(time, settings.loopDuration));
    animationOffsetTransform->SetLocalPosition(settings.loopOffset * share);
    animationTransform->SetLocalScale(LerpUnclamped(Vector3(1), settings.loopScaleOffset, share));
  }
}
