#include "game/home/DragButton.h"

#include "game/home/DragToConfirm.h"
#include "game/match3/tuning/Eased.h"
#include "game/match3/tuning/Match3Settings.h"

namespace {

const QvMatch3::DragButtonSettings& Settings() {
  return QvMatch3::Match3Settings::instance()->dragButtonSettings;
}

}  // namespace

void DragButton::Init(DragToConfirm& owner) {
  panel_ = &owner;
  isHeld_ = isDrag_ = false;
  if (trailRenderer) trailRenderer->Hide();
  Rest();
}

void DragButton::Rest() {
  transform().SetLocalPosition(Vector3(0));
  transform().SetLocalScale(Vector3(1));
  StopAnimation();
  animationEnum.Start(DoAnimate());
}

void DragButton::StopAnimation() {
  animationEnum.Stop();
  offsetTransform->SetLocalPosition(Vector3(0));
  arrowOffsetTransform->SetLocalPosition(Vector3(0));
}

Steps DragButton::DoAnimate() {
  for (float time = 0;;) {
    time += co_await NextFrame{};
    const auto& settings = Settings();
    const float way =
        settings.bobDisplace * QvMatch3::Eased(settings.animationCurve, PingPong(time, settings.bobDuration));
    const Vector3 target = transform().ToLocal(panel_->dragTarget->Position());
    const float distance = glm::length(target);
    if (distance > 0) offsetTransform->SetLocalPosition(target * (way / distance));
    arrowOffsetTransform->SetLocalPosition({0, way, 0});
  }
}

// A second finger doesn't take the icon away from the first.
void DragButton::OnPointerDown(const PointerEvent& event) {
  if (isHeld_) return;
  pointer_ = event.pointer;
  isHeld_ = true;
  isDrag_ = false;
  const auto place = ScreenToLocal(object().parent()->transform(), event.position);
  grip_ = place ? Vector3(*place, 0) - transform().LocalPosition() : Vector3(0);
  transform().SetLocalScale(Vector3(Settings().pressScale));
}

void DragButton::OnPointerUp(const PointerEvent& event) {
  if (!IsMine(event)) return;
  transform().SetLocalScale(Vector3(1));
  if (isDrag_) return;  // OnEndDrag follows
  isHeld_ = false;
  if (!event.taken) panel_->OnButtonClick();
}

void DragButton::OnBeginDrag(const PointerEvent& event) {
  if (!IsMine(event)) return;
  isDrag_ = true;
  StopAnimation();
  if (trailRenderer) trailRenderer->Show();
  transform().SetLocalScale(Vector3(Settings().pressScale));
  panel_->OnDragStart();
}

void DragButton::OnDrag(const PointerEvent& event) {
  if (!IsMine(event) || !isDrag_) return;
  if (const auto place = ScreenToLocal(object().parent()->transform(), event.position))
    transform().SetLocalPosition(Vector3(*place, 0));
  panel_->OnDrag();
}

void DragButton::OnEndDrag(const PointerEvent& event) {
  if (!IsMine(event) || !isDrag_) return;
  const bool isInTarget = !event.taken && panel_->IsTargetIn();
  isHeld_ = isDrag_ = false;
  if (trailRenderer) trailRenderer->Hide();
  if (isInTarget) return panel_->OnPurchaseConfirmed();  // the icon stays where it was dropped
  Rest();
  panel_->OnDragEnd();
}
