#include "game/cars/screens/CarCamera.h"

#include "engine/base/Clock.h"
#include "engine/scene/Screen.h"
#include "game/cars/model/CarsDB.h"
#include "game/match3/tuning/Eased.h"

namespace {

constexpr float sixtieths = 60;  // in a second

// The shorter way round.
float LerpAngle(float from, float to, float share) {
  return from + std::remainder(to - from, 360.0f) * share;
}

}  // namespace

void CarCamera::Init(CarScene& shown) {
  scene_ = &shown;
  animation_.Stop();
  drag_ = {};
  used_ = standard();
  angles_ = {used_.startHorizontalAngle, used_.startVerticalAngle};
  Place();
}

CarCameraSettings* CarCamera::GetCarCamera(const std::string& name) const {
  return scene_ ? scene_->carModel->cameraSetups.GetCarCamera(name) : nullptr;
}

Vector3 CarCamera::PlaceOf(Vector3 ofCar) const {
  return scene_ ? Vector3(Vector2(ToScreen(ofCar)) - Screen::Size() / 2.0f, 0) : Vector3(0);
}

Vector2 CarCamera::OnScreen(Vector3 ofInterface) {
  return Vector2(ofInterface) + Screen::Size() / 2.0f;
}

bool CarCamera::IsFacing(Vector3 forward) const {
  return !scene_ || glm::dot(scene_->eye->Rotation() * Vector3(0, 0, 1), forward) < 0;
}

void CarCamera::Move(Vector2 distance) {
  angles_.horizontal += distance.x * used_.horizontalAngleSpeed;
  angles_.vertical = std::clamp(angles_.vertical - distance.y * used_.verticalAngleSpeed,
                                used_.verticalAngleRange.min, used_.verticalAngleRange.max);
  Place();
}

void CarCamera::OnFrame() {
  if (!scene_) return;
  if (animation_) {
    animation_.Advance(Clock::FrameTime());
    return;
  }
  if (!inputHandler) return;
  const auto finger =
      drag_.isDown ? inputHandler->GetPointerData(drag_.touchId) : inputHandler->FirstDownPointer();
  if (finger && finger->isDown) return Follow(*finger);
  if (!std::exchange(drag_.isDown, false)) RollOn();
}

void CarCamera::Follow(InputHandler::PointerData& finger) {
  if (!drag_.isDown) {
    drag_ = {true, finger.pointerId, finger.position};
    return;
  }
  const Vector2 way = finger.position - drag_.lastPosition;
  const float time = Clock::UnscaledFrameTime() * sixtieths;
  const Vector2 speed = time > 0 ? way / time : Vector2(0);
  const Vector2 limit(inertiaSettings.maxVelocity);
  drag_.inertia = Lerp(drag_.inertia, glm::clamp(speed, -limit, limit), inertiaSettings.affinityToNew);
  drag_.lastPosition = finger.position;
  if (way != Vector2(0)) Move(way);
}

void CarCamera::RollOn() {
  if (std::max(std::abs(drag_.inertia.x), std::abs(drag_.inertia.y)) < inertiaSettings.minInertia) return;
  const float time = Clock::UnscaledFrameTime();
  drag_.inertia = Lerp(drag_.inertia, Vector2(0), time * inertiaSettings.dragSpeed);
  Move(drag_.inertia * time * sixtieths);
}

void CarCamera::AnimateIntoSettings(const CarCameraSettings& settings, bool updateAngle) {
  const bool isThere = !updateAngle && settings.settingsName == used_.settingsName;
  if (!scene_ || isThere) return;
  drag_.inertia = Vector2(0);
  animation_.Start(Blend(settings, updateAngle));
}

// Starts from wherever the camera is, since it may be sent elsewhere on its way.
Steps CarCamera::Blend(CarCameraSettings to, bool updateAngle) {
  const auto& settings = CarsDB::instance()->blendSettings;
  const CarCameraSettings from = used_;
  const Angles turnedFrom = angles_;
  const auto centre = [](const CarCameraSettings& place) {
    return place.enableRotationCenter ? place.rotationCenter : Vector3(0);
  };
  used_.settingsName.clear();  // it is between two places
  used_.enableRotationCenter = true;
  for (float time = 0; time < settings.blendDuration; time += co_await NextFrame{}) {
    const float share = QvMatch3::Eased(settings.blendCurve, time / settings.blendDuration);
    used_.rotationCenter = Lerp(centre(from), centre(to), share);
    used_.cameraDistance = Lerp(from.cameraDistance, to.cameraDistance, share);
    used_.fov = Lerp(from.fov, to.fov, share);
    if (updateAngle) {
      angles_ = {LerpAngle(turnedFrom.horizontal, to.startHorizontalAngle, share),
                 LerpAngle(turnedFrom.vertical, to.startVerticalAngle, share)};
    }
    Place();
  }
  used_ = to;
  if (updateAngle) angles_ = {to.startHorizontalAngle, to.startVerticalAngle};
  Place();
}
