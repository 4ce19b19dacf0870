#include "game/cars/model/CarNut.h"

#include "game/core/QvUtil.h"

float CarNut::nutSize() const {
  return glm::distance(headTransfrom->Position(), tailTransfrom->Position());
}

void CarNut::SetWay(Vector3 way) {
  const Vector3 up = std::abs(way.y) < 0.9f ? Vector3(0, 1, 0) : Vector3(0, 0, 1);
  transform().SetRotation(glm::quatLookAtLH(way, up) * FromEuler({0, 90, 90}));
}

void CarNut::SetRotateIn(Vector3 from, Vector3 to, float share) {
  const float turns = glm::distance(from, to) / nutSize() * rotationsTillLength;
  screwInTransform->SetLocalEuler({0, Clamp01(share) * turns * 360, 0});
  transform().SetPosition(Lerp(from, to, share));
}

void CarNutsPool::Clear() {
  nutComponents.Clear();
  nutComponents.HideNotUsed();
  QvUtil::Hide(screwdriver.get());
}
