// Stands for what is shown of a piece, and remembers what it was told.
#pragma once

#include "game/match3/board/PieceVisuals.h"

namespace QvMatch3 {

class SeenPiece : public Referable, public TransformBehaviour {
 public:
  Vector3 position{0}, offset{0}, scale{1};
  bool isWobbling = false;
  bool isGoalKnown = false;
  int sorted = 0;  // layers set, less those set back
  int changes = 0;

  Vector3 localPosition() const override { return position; }
  void SetLocalPosition(Vector3 p) override { position = p, ++changes; }
  Vector3 localScale() const override { return scale; }
  void SetLocalScale(Vector3 s) override { scale = s, ++changes; }
  Vector3 slotOffsetPosition() const override { return offset; }
  void SetSlotOffsetPosition(Vector3 o) override { offset = o, ++changes; }
  void SetSlotLocalScale(Vector3) override { ++changes; }
  void SetWobbleLocalScale(Vector3) override { isWobbling = true; }
  void SetLocalOffsetPosition(Vector3) override {}
  void SetShowMatchActionLocalScale(Vector3) override {}
  void SetLocalRotationOffset(float) override {}
  void SetScalerScale(Vector3) override {}
  void SetPartOfGoalActive(bool) override { isGoalKnown = true; }
  void SetColor(Color) override {}
  void AddChild(TransformBehaviour&) override {}
  void SaveSortingLayerSettings() override {}
  void SetSortingLayer(const SpriteSortingSettings&) override { ++sorted; }
  void ResetSortingLayerSettings() override { --sorted; }
  void ForceRemoveFromGame() override {}
};

}  // namespace QvMatch3
