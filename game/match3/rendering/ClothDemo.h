// Makes a piece soft: its picture is drawn on a sheet that is pinned to the piece, trails behind when the
// piece moves, and swings when it stops. Once the sheet is at rest it sleeps, and shows exactly the picture
// again.
//
// The sheet reacts to its object's movement within the object's parent, which on a board is measured in
// cells. The SoftBodies component above the pieces simulates all of them together. Without one a piece is
// stiff.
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

  // The sheets with the same settings that are awake, by their numbers.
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
  float minMoveDistance = 0.001f;        // per frame; a smaller move doesn't wake the sheet
  float maxDifferenceMagnitude = 0.25f;  // per frame; the sheet doesn't trail by more
  bool directlyFollow = false;           // the sheet moves along stiffly

  void Init();  // puts the sheet to rest at the object's current place

  bool isSleeping() const { return !kind_; }
  void BuildMesh(MeshBuilder& mesh) const;

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(clothRenderer, cloth, minMoveDistance, maxDifferenceMagnitude, directlyFollow)

 private:
  friend class SoftBodies;

  Ref<SoftBodies> bodies_;
  SoftBodies::Kind* kind_ = nullptr;  // null while it sleeps
  int sheet_ = 0;                     // its number in kind_
  Vector2 place_{0};
  bool hasMoved_ = false;  // in this frame

  void Follow();
  void Wake();
  void Sleep();
};

}  // namespace QvMatch3
