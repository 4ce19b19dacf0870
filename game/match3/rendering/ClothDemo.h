// Makes a piece soft: its picture is a sheet that is pinned to the piece, trails behind when the piece moves,
// and swings when it stops. Once it has come to rest it sleeps, and is exactly its picture again.
//
// It feels how its object moves within the object's parent, on a board in cells. All pieces of a board are
// moved together by the SoftBodies above them; without one a piece is stiff.
#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "game/match3/rendering/PointWorld.h"

namespace engine {
class MeshBuilder;
}

namespace QvMatch3 {

class ClothDemo;
class SquareClothRenderer;

class SoftBodies : public Component {
 public:
  int AwakeCount() const;

  void OnLateFrame() override;
  void OnDisabled() override;

  FIELDS()

 private:
  friend class ClothDemo;

  // The sheets of one kind that are awake, by their numbers.
  struct Kind {
    QvCloth::PointWorld world;
    std::vector<ClothDemo*> sheets;
  };
  std::vector<std::unique_ptr<Kind>> kinds_;
  std::vector<ClothDemo*> pieces_;

  Kind& KindOf(const QvCloth::ClothSettings& settings);
};

class ClothDemo : public Component {
 public:
  Ref<SquareClothRenderer> clothRenderer;
  QvCloth::ClothSettings cloth;
  float minMoveDistance = 0.001f;        // in a frame: less does not wake it
  float maxDifferenceMagnitude = 0.25f;  // that it feels in a frame: it does not trail by more
  bool directlyFollow = false;           // it slides along stiffly

  void Init();  // at rest, wherever its object has been put

  bool isSleeping() const { return !kind_; }
  void BuildMesh(MeshBuilder& mesh) const;

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(clothRenderer, cloth, minMoveDistance, maxDifferenceMagnitude, directlyFollow)

 private:
  friend class SoftBodies;

  Ref<SoftBodies> bodies_;
  SoftBodies::Kind* kind_ = nullptr;  // none while it sleeps
  int sheet_ = 0;                     // its number there
  Vector2 place_{0};
  bool hasMoved_ = false;  // in this frame

  void Follow();
  void Wake();
  void Sleep();
};

}  // namespace QvMatch3
