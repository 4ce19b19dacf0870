#include "engine/scene/Transform.h"

#include "engine/scene/Object.h"

namespace engine {
namespace {

// Below a panel that opens from scale 0 an axis may have no length: positions along such an axis are 0.
glm::mat3 Inverse(const glm::mat3& axes) {
  if (std::isnormal(glm::determinant(axes))) return glm::inverse(axes);
  glm::mat3 rows(0);
  for (int i = 0; i < 3; ++i) {
    float squared = glm::dot(axes[i], axes[i]);
    if (std::isnormal(squared)) rows[i] = axes[i] / squared;
  }
  return glm::transpose(rows);
}

}  // namespace

Transform* Transform::Above() const {
  Object* parent = object().parent();
  return parent ? &parent->transform() : nullptr;
}

void Transform::Changed() {
  if (outOfDate_) return;
  outOfDate_ = true;
  for (Object* child : object().children()) child->transform().Changed();
}

void Transform::BringUpToDate() const {
  if (!outOfDate_) return;
  Transform* above = Above();
  if (above) above->BringUpToDate();
  Refresh();

  Matrix4 local = glm::mat4_cast(turn_);
  local[0] *= scale.x;
  local[1] *= scale.y;
  local[2] *= scale.z;
  local[3] = Vector4(place_, 1);
  toWorld_ = above ? above->toWorld_ * local : local;
  outOfDate_ = false;
  ++version_;
}

void Transform::Refresh() const {
  place_ = position;
}

const Matrix4& Transform::LocalToWorld() const {
  BringUpToDate();
  return toWorld_;
}

Vector3 Transform::LocalPosition() const {
  BringUpToDate();
  return place_;
}

uint32_t Transform::version() const {
  BringUpToDate();
  return version_;
}

void Transform::OnFieldsWritten() {
  turn_ = FromEuler(rotation);
  Changed();
}

void Transform::SetLocalPosition(Vector3 local) {
  position = local;
  Changed();
}

void Transform::SetLocalRotation(const Quaternion& local) {
  turn_ = glm::normalize(local);
  rotation = ToEuler(turn_);
  Changed();
}

void Transform::SetLocalEuler(Vector3 degrees) {
  rotation = degrees;
  turn_ = FromEuler(degrees);
  Changed();
}

void Transform::SetLocalScale(Vector3 local) {
  scale = local;
  Changed();
}

Vector3 Transform::ToLocal(Vector3 world) const {
  const Matrix4& m = LocalToWorld();
  return Inverse(glm::mat3(m)) * (world - Vector3(m[3]));
}

void Transform::StandAs(const Matrix4& toWorld, const Quaternion& rotation) {
  SetRotation(rotation);
  glm::mat3 axes(toWorld);
  if (Transform* above = Above()) axes = Inverse(glm::mat3(above->LocalToWorld())) * axes;
  axes = glm::mat3_cast(glm::inverse(turn_)) * axes;
  Vector3 local = scale;
  for (int i = 0; i < 3; ++i) {
    if (axes[i][i] != 0) local[i] = axes[i][i];
  }
  SetLocalScale(local);
  SetPosition(Vector3(toWorld[3]));
}

void Transform::SetPosition(Vector3 world) {
  Transform* above = Above();
  SetLocalPosition(above ? above->ToLocal(world) : world);
}

Quaternion Transform::Rotation() const {
  Transform* above = Above();
  return above ? above->Rotation() * turn_ : turn_;
}

void Transform::SetRotation(const Quaternion& world) {
  Transform* above = Above();
  SetLocalRotation(above ? glm::inverse(above->Rotation()) * world : world);
}

Vector3 Transform::WorldScale() const {
  const Matrix4& m = LocalToWorld();
  glm::mat3 turnedBack = glm::mat3_cast(glm::inverse(Rotation())) * glm::mat3(m);
  return {turnedBack[0][0], turnedBack[1][1], turnedBack[2][2]};
}

}  // namespace engine
