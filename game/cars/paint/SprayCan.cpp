#include "game/cars/paint/SprayCan.h"

#include "engine/scene/Screen.h"
#include "game/cars/paint/QvPaintableTexture.h"
#include "game/core/QvUtil.h"

namespace {

// In the camera's space, in metres: from the sprayed place to the nozzle. Near the right edge of the screen,
// the can hangs to the left instead. It is so near to the camera that no side of the car can hide it.
constexpr Vector3 offset{0.55f, 0.55f, -0.8f};
constexpr float turnsFrom = 0.4f, turnsTo = 0.9f;  // share of the way from the screen's middle to its edge

constexpr float swiftness = 16;       // share of its way that it moves in a second, at first
constexpr float stillness = 0.0002f;  // share of the camera's distance: this near to its goal, it rests

// The standing can is so near to the camera that neither floor nor car can hide it. It is scaled down to
// match.
constexpr float aheadStanding = 1.5f, sizeStanding = 0.25f;

// It sprays along its x axis, to the left, and hangs head down, out of the way of what is painted.
Quaternion SprayingAlong(Vector3 way) {
  const Vector3 up = glm::normalize(Vector3(0, 1, 0) - way * way.y);
  return glm::quat_cast(glm::mat3(-way, -up, glm::cross(way, up)));
}

}  // namespace

void SprayCan::Take(CarScene& scene, Material* paint) {
  scene_ = &scene;
  can_ = scene.sprayCan;
  for (const QvPaintableMesh& mesh : QvPaintableMesh::AllBelow(*can_))
    mesh.shape->SetMaterial(mesh.part, paint);
}

void SprayCan::Hide() {
  place_ = std::nullopt;
  QvUtil::Hide(can_);
}

void SprayCan::StandAt(Vector2 screen, float time) {
  const Vector3 place = Through(screen, aheadStanding);
  Move(place, place - Vector3(1, 0, 0), 0, time);
}

void SprayCan::PointAt(Vector2 screen, float ahead, float time) {
  const Vector3 target = Through(screen, ahead);
  const float toEdge = screen.x / Screen::Size().x * 2 - 1;
  const float side = 1 - 2 * InverseLerp(turnsFrom, turnsTo, toEdge);
  Move(target + offset * Vector3(side, 1, 1), target, 1, time);
}

Vector3 SprayCan::Through(Vector2 screen, float ahead) const {
  const Vector3 way = glm::inverse(scene_->eye->Rotation()) * scene_->picture->RayThrough(screen).way;
  return way * (ahead / way.z);
}

void SprayCan::Move(Vector3 goal, Vector3 target, float raised, float time) {
  if (!place_) {
    place_ = goal - Vector3(0, 1, 0);
    raised_ = raised;
  }
  const float share = 1 - std::exp(-swiftness * time);
  place_ = Lerp(*place_, goal, share);
  raised_ = Lerp(raised_, raised, share);
  if (glm::distance(*place_, goal) < stillness * goal.z) {
    place_ = goal;
    raised_ = raised;
  }
  const Quaternion spraying = SprayingAlong(glm::normalize(target - *place_));
  QvUtil::Show(can_);
  can_->transform().SetLocalPosition(*place_);
  can_->transform().SetLocalRotation(glm::slerp(Quaternion(1, 0, 0, 0), spraying, raised_));
  can_->transform().SetLocalScale(Vector3(Lerp(sizeStanding, 1.0f, raised_)));
}
