#include "engine/draw/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Static.h"
#include "engine/scene/Object.h"
#include "engine/scene/Screen.h"

namespace engine {
namespace {

Static<std::vector<Camera*>> active;

}  // namespace

void Camera::OnEnabled() {
  active->push_back(this);
}
void Camera::OnDisabled() {
  std::erase(*active, this);
}

Vector2 Camera::Pixels() const {
  return target ? Vector2(target->width(), target->height()) : Screen::Size();
}

float Camera::Taller() const {
  return target ? 1 : Screen::Size().y / Screen::least.y;
}

Vector2 Camera::Seen() const {
  return Pixels() * (height * Taller() / Pixels().y);
}

View Camera::view() const {
  View view;
  view.pixels = Pixels();
  view.toCamera = glm::inverse(transform().LocalToWorld());
  if (perspective) {
    float angle = 2 * std::atan(std::tan(glm::radians(fieldOfView) / 2) * Taller());
    view.projection =
        glm::perspectiveLH_NO(angle, view.pixels.x / view.pixels.y, std::max(nearest, 0.1f), farthest);
  } else {
    Vector2 half = Seen() / 2.0f;
    view.projection = glm::orthoLH_NO(-half.x, half.x, -half.y, half.y, nearest, farthest);
  }
  return view;
}

bool Camera::LooksStraight() const {
  Vector3 along(transform().LocalToWorld()[2]);
  return !perspective && along.x == 0 && along.y == 0;
}

std::vector<Camera*> Camera::InOrder() {
  std::vector<Camera*> cameras;
  for (Camera* camera : *active) {
    cameras.insert(std::ranges::upper_bound(cameras, camera->order, {}, &Camera::order), camera);
  }
  return cameras;
}

View Camera::Main() {
  for (Camera* camera : InOrder()) {
    if (!camera->target) return camera->view();
  }
  return View::Screen();
}

}  // namespace engine
