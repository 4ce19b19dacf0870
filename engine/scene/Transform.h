// An object's position, rotation and scale relative to its parent. World values are correct right after any
// write, on inactive objects too: they are computed on demand and cached.
#pragma once

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace engine {

class Transform : public Component {
 public:
  // Written by content and animations. Other code calls the functions below, which also update the world
  // values.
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

  // Takes the given place in the world, as nearly as position, rotation and scale can express it.
  void StandAs(const Matrix4& toWorld, const Quaternion& rotation);

  // Increases whenever a world value may have changed, so that drawing code knows what to rebuild.
  uint32_t version() const;

  void OnFieldsWritten() override;

  FIELDS(position, rotation, scale)

 protected:
  friend class Object;
  friend class World;

  // Marks this transform and all below it as out of date. Below a marked transform all are marked already, so
  // the walk down stops early.
  void Changed();

  virtual void Refresh() const;  // updates this class's cached values; the parent's are already up to date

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
