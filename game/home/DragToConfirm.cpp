#include "game/home/DragToConfirm.h"

#include "engine/base/Clock.h"
#include "game/core/Localization.h"
#include "game/core/QvUtil.h"
#include "game/match3/tuning/Eased.h"
#include "game/match3/tuning/Match3Settings.h"
#include "game/shell/QvSoundSystem.h"

using Orvane::Utils::Localization;
using QvMatch3::Eased;
using QvMatch3::Match3Settings;

void DragToConfirm::ShowDrag(const std::string& itemName, int cost, bool opensByItself) {
  showTutorialHand = opensByItself;  // a player who didn't open the panel may not know what to do
  QvUtil::Show(this);
  QvUtil::ChangeText(dragSourceItemNameText, Localization::GetTranslation(Concat("RoomItemName/", itemName)));
  QvUtil::ChangeText(dragSourcePriceText, cost);
  QvUtil::SetActive(priceWidget.get(), cost > 1);
  QvUtil::Hide(backgroundSelected.get());
  QvUtil::Hide(tutorialHand.get());
  isDraging_ = false;
  time_ = 0;
  dragButton->Init(*this);
  scaleParent->SetLocalScale(Vector3(1));  // otherwise the icon would be placed too near
  PlaceTarget();
  PlaceSource();
  selectorAnimation.Stop();
  inAnimation.Start(DoInAnimation());
}

void DragToConfirm::HideDrag() {
  showTutorialHand = false;
  inAnimation.Stop();
  QvUtil::Hide(tutorialHand.get());
  QvUtil::Hide(this);
}

void DragToConfirm::OnLateFrame() {
  time_ += Clock::FrameTime();
  PlaceTarget();
}

// Positions.

void DragToConfirm::PlaceTarget() {
  dragTarget->SetPosition(TargetPlace());
  KeepInside(*dragTarget);
}

void DragToConfirm::PlaceSource() {
  const Vector3 place = transform().ToLocal(dragTarget->Position());
  Vector3 way(place.x <= centerPositionForTarget.x ? 1 : -1, place.y <= centerPositionForTarget.y ? 1 : -1,
              0);
  if (falloffDistanceForTarget.y > 0)
    way.y *= Clamp01(std::abs(place.y - centerPositionForTarget.y) / falloffDistanceForTarget.y);
  dragSourceRectTransform->SetLocalPosition(glm::normalize(way) * distanceOfSourceFromTarget);
  KeepInside(*dragSourceRectTransform);
  PointArrow();
}

void DragToConfirm::PointArrow() {
  const Vector3 toTarget = dragTarget->Position() - dragSourceRectTransform->Position();
  arrowTransform->SetPosition(dragSourceRectTransform->Position() + toTarget * 0.5f);
  arrowTransform->SetLocalEuler({0, 0, glm::degrees(std::atan2(toTarget.y, toTarget.x)) - 90});
  QvUtil::Show(arrowTransform.get());
}

void DragToConfirm::KeepInside(RectTransform& rect) const {
  if (!constrainRect) return;
  const Rect space = constrainRect->rect(), own = rect.rect();
  const Vector2 half(own.width / 2, own.height / 2);
  const Vector3 place = constrainRect->ToLocal(rect.Position());
  const Vector2 kept = glm::clamp(Vector2(place), space.Min() + half, space.Max() - half);
  rect.SetPosition(constrainRect->ToWorld(Vector3(kept, 0)));
}

// It is enough that the icon touches the target; both count as circles.
bool DragToConfirm::IsTargetIn() const {
  const Vector2 way(dragTarget->ToLocal(dragButton->transform().Position()));
  const float icon = dragButton->object().rect()->rect().width;
  return glm::length(way) <= (dragTarget->rect().width + icon * scaleParent->scale.x) / 2;
}

// Dragging.

void DragToConfirm::OnDragStart() {
  isDraging_ = true;
  QvUtil::Hide(tutorialHand.get());
  QvUtil::Hide(arrowTransform.get());
}

void DragToConfirm::OnDrag() {
  const bool isIn = IsTargetIn(), wasIn = backgroundSelected->object().activeSelf();
  QvUtil::SetActive(backgroundSelected.get(), isIn);
  if (!isIn) selectorAnimation.Stop();
  if (isIn && !wasIn) selectorAnimation.Start(DoSelectorAnimation());
  OnMoved();
}

void DragToConfirm::OnDragEnd() {
  isDraging_ = false;
  QvUtil::Show(arrowTransform.get());
  QvUtil::Hide(backgroundSelected.get());
  ShowTutorialHandIfNeeded();
}

void DragToConfirm::OnButtonClick() {
  showTutorialHand = true;
  ShowTutorialHandIfNeeded();
}

void DragToConfirm::OnPurchaseConfirmed() {
  QvUtil::Hide(backgroundSelected.get());
  QvUtil::Hide(tutorialHand.get());
  OnConfirmed();
}

void DragToConfirm::OnBackgroundClicked() {
  if (time_ < introDuration) return;  // the second of two quick taps on the thing that opened the panel
  HideDrag();
  QvSoundSystem::Play(SFXType::CancelPress);
  OnCancelled();
}

void DragToConfirm::ShowTutorialHandIfNeeded() {
  if (!showTutorialHand || !tutorialHand) return;
  dragButton->StopAnimation();
  const Transform& space = tutorialHand->transform();
  tutorialHand->Show({.startLocalPosition = space.ToLocal(dragSourceRectTransform->Position()),
                      .endLocalPosition = space.ToLocal(dragTarget->Position()),
                      .repeat = true,
                      .settings = Match3Settings::instance()->tutorialHandSettings});
}

Steps DragToConfirm::DoInAnimation() {
  const auto& settings = Match3Settings::instance()->confirmPurchasePanelSettings;
  for (float time = 0;; time += co_await NextFrame{}) {
    const float share = InverseLerp(0, settings.inAnimationDuration, time);
    scaleParent->SetLocalScale(LerpUnclamped(settings.inAnimationZoomFrom, settings.inAnimationZoomTo,
                                             Eased(settings.inAnimationzoomAnimationCurve, share)));
    if (time >= settings.inAnimationDuration) break;
  }
  for (Vector3 last(0); last != dragTarget->Position(); co_await NextFrame{}) last = dragTarget->Position();
  ShowTutorialHandIfNeeded();  // only now, because the hand doesn't follow a moving target
}

Steps DragToConfirm::DoSelectorAnimation() {
  const auto& settings = Match3Settings::instance()->confirmPurchasePanelSettings;
  for (float time = 0;; time += co_await NextFrame{}) {
    const float share = InverseLerp(0, settings.selectorAnimationDuration, time);
    selectorTransform->SetLocalScale(LerpUnclamped(settings.selectorAnimationZoomFrom, Vector3(1),
                                                   Eased(settings.selectorAnimationCurve, share)));
    if (time >= settings.selectorAnimationDuration) break;
  }
}
