#include "engine/draw/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Static.h"
#include "engine/scene/Object.h"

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

View Camera::view() const {
  View view;
  view.pixels = target ? Vector2(target->width(), target->height()) : RectTransform::screen;
  view.toCamera = glm::inverse(transform().LocalToWorld());
  float aspect = view.pixels.x / view.pixels.y;
  if (perspective) {
    view.projection =
        glm::perspectiveLH_NO(glm::radians(fieldOfView), aspect, std::max(nearest, 0.1f), farthest);
  } else {
    float up = height / 2, across = up * aspect;
    view.projection = glm::orthoLH_NO(-across, across, -up, up, nearest, farthest);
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
