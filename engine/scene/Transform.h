// Where an object stands, relative to its parent. World values are exact right after any write, on inactive
// objects too: they are worked out when somebody asks, and kept until something above changes.
#pragma once

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace engine {

class Transform : public Component {
 public:
  // As authored and as animated.
  Vector3 position{0};
  Vector3 rotation{0};  // degrees about z, then x, then y
  Vector3 scale{1};

  virtual void SetLocalPosition(Vector3 local);
  void SetLocalRotation(const Quaternion& local);
  void SetLocalEuler(Vector3 degrees);
  void SetLocalScale(Vector3 local);
  Vector3 LocalPosition() const;
  Quaternion LocalRotation() const { return turn_; }

  Vector3 Position() const { return Vector3(LocalToWorld()[3]); }
  void SetPosition(Vector3 world);
  Quaternion Rotation() const;
  void SetRotation(const Quaternion& world);
  Vector3 WorldScale() const;

  void Rotate(Vector3 degrees) { SetLocalRotation(turn_ * FromEuler(degrees)); }

  const Matrix4& LocalToWorld() const;
  Vector3 ToWorld(Vector3 local) const { return Vector3(LocalToWorld() * Vector4(local, 1)); }
  Vector3 ToLocal(Vector3 world) const;

  // Stands in the world as it did elsewhere, as near as position, rotation and scale can come to that.
  void StandAs(const Matrix4& toWorld, const Quaternion& rotation);

  // Grows whenever a world value may have changed, so that whoever draws knows what to do again.
  uint32_t version() const;

  void OnFieldsWritten() override;

  FIELDS(position, rotation, scale)

 protected:
  friend class Object;
  friend class World;

  // Whatever depends on this transform is out of date. A transform out of date has only such below it, so the
  // walk down stops early.
  void Changed();

  virtual void Refresh() const;  // brings what this class keeps up to date; the parent already is

  Transform* Above() const;

  mutable Matrix4 toWorld_{1};
  mutable Vector3 place_{0};  // the local position in effect

 private:
  Quaternion turn_{1, 0, 0, 0};
  mutable uint32_t version_ = 1;
  mutable bool outOfDate_ = true;

  void BringUpToDate() const;
};

}  // namespace engine
