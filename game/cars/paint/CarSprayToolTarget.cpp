#include "game/cars/paint/CarSprayToolTarget.h"

#include "game/core/QvUtil.h"
#include "game/shell/ParticleSystemHelper.h"

void CarSprayToolTarget::Init(Callback<Vector2> onDrag) {
  onDrag_ = std::move(onDrag);
  QvUtil::Hide(sprayParticleSystem);
  QvUtil::Hide(widgetsToHide);
  Rest();
}

void CarSprayToolTarget::SprayFrom(Vector3 place) {
  const Vector3 way = transform().Position() - place;
  nozzle->SetPosition(place);
  nozzle->SetLocalEuler({0, 0, glm::degrees(std::atan2(way.y, way.x))});
  const float speed = glm::length(way) / sprayParticleSystem->lifetime.to;
  sprayParticleSystem->speed = {0.8f * speed, speed};
}

void CarSprayToolTarget::OnPointerDown(const PointerEvent& event) {
  if (isDragging_) return;
  isDragging_ = true;
  pointer_ = event.pointer;
  SetPosition(event);
  ParticleSystemHelper::SetEmmisionActiveRecursive(sprayParticleSystem, true);
  QvUtil::Show(sprayParticleSystem);
  QvUtil::Hide(widgetsToHide);
  pressedStyle.Apply();
}

void CarSprayToolTarget::OnDrag(const PointerEvent& event) {
  if (IsMine(event)) SetPosition(event);
}

void CarSprayToolTarget::OnPointerUp(const PointerEvent& event) {
  if (!IsMine(event)) return;
  SetPosition(event);
  Rest();
}

// Paint that is in the air already still lands.
void CarSprayToolTarget::Rest() {
  isDragging_ = false;
  ParticleSystemHelper::SetEmmisionActiveRecursive(sprayParticleSystem, false);
  notPressedStyle.Apply();
}

void CarSprayToolTarget::SetPosition(const PointerEvent& event) {
  if (const auto place = ScreenToLocal(object().parent()->transform(), event.position))
    transform().SetLocalPosition(Vector3(*place, 0));
  lastScreenPosition_ = event.position;
  QvUtil::Call(onDrag_, event.position);
}
