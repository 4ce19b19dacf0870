#include "game/cars/paint/SprayCan.h"

#include "engine/scene/Screen.h"
#include "game/cars/paint/QvPaintableTexture.h"
#include "game/core/QvUtil.h"

namespace {

// As the eye sees it, in metres: from what it sprays at to its nozzle. Near the right edge of the screen it
// hangs to the left. It is so near that no side of a car which comes towards the eye hides it.
constexpr Vector3 offset{0.55f, 0.55f, -0.8f};
constexpr float turnsFrom = 0.4f, turnsTo = 0.9f;  // of the way from the middle to the edge

constexpr float swiftness = 16;      // the share of its way that it goes in a second, at first
constexpr float stillness = 0.002f;  // metres; so near, it is there: what rests isn't drawn anew

// It sprays along its x axis, to the left, and hangs head down, out of the way of what is painted.
Quaternion SprayingAlong(Vector3 way) {
  const Vector3 up = glm::normalize(Vector3(0, 1, 0) - way * way.y);
  return glm::quat_cast(glm::mat3(-way, -up, glm::cross(way, up)));
}

}  // namespace

void SprayCan::Take(CarScene& scene, Material* paint) {
  scene_ = &scene;
  can_ = scene.sprayCan;
  for (const auto& [shape, part] : QvPaintableMesh::AllBelow(*can_)) shape->SetMaterial(part, paint);
}

void SprayCan::Hide() {
  place_ = std::nullopt;
  QvUtil::Hide(can_);
}

void SprayCan::PointAt(Vector2 screen, float ahead, float time) {
  const Transform& eye = *scene_->eye;
  const Ray ray = scene_->picture->RayThrough(screen);
  const Vector3 way = glm::inverse(eye.Rotation()) * ray.way;
  const Vector3 target = way * (ahead / way.z);
  const float toEdge = screen.x / Screen::Size().x * 2 - 1;
  const float side = 1 - 2 * InverseLerp(turnsFrom, turnsTo, toEdge);
  const Vector3 goal = target + offset * Vector3(side, 1, 1);
  if (!place_) place_ = goal + Vector3(0, 1, 0);
  place_ = Lerp(*place_, goal, 1 - std::exp(-swiftness * time));
  if (glm::distance(*place_, goal) < stillness) place_ = goal;
  QvUtil::Show(can_);
  can_->transform().SetPosition(eye.ToWorld(*place_));
  can_->transform().SetRotation(eye.Rotation() * SprayingAlong(glm::normalize(target - *place_)));
}
