// What the board asks of whatever shows its pieces. The drawing side implements these with objects of a
// scene, which is why the board only holds checked references to them: each may be gone, or never have been
// there. A board without visuals plays the same game.
#pragma once

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "game/Engine.h"
#include "game/match3/kinds/ChipType.h"
#include "game/match3/tuning/SpriteSortingSettings.h"

namespace QvMatch3 {

class SlotComponent;

// The base of all that is attached to a component of a slot. Whoever implements it is a Referable, too.
class SlotComponentBehavoiour {
 public:
  virtual ~SlotComponentBehavoiour() = default;

  virtual void OnAddedToSlotComponent(SlotComponent&) {}
  virtual void RemoveFromGame() {}  // the component has left the game
};

// Where a piece is shown, and how large. Position and scale are made of parts with an owner each: what one
// sets stays when another sets its own.
class TransformBehaviour : public SlotComponentBehavoiour {
 public:
  virtual Vector3 localPosition() const = 0;  // in the board's space
  virtual void SetLocalPosition(Vector3 position) = 0;
  virtual Vector3 localScale() const = 0;
  virtual void SetLocalScale(Vector3 scale) = 0;

  virtual Vector3 slotOffsetPosition() const = 0;  // the displacement of the slot below it
  virtual void SetSlotOffsetPosition(Vector3 offset) = 0;
  virtual void SetSlotLocalScale(Vector3 scale) = 0;

  virtual void SetWobbleLocalScale(Vector3 scale) = 0;

  // The hop of powerups and pickups.
  virtual void SetLocalOffsetPosition(Vector3 offset) = 0;
  virtual void SetShowMatchActionLocalScale(Vector3 scale) = 0;
  virtual void SetLocalRotationOffset(float degrees) = 0;

  // The product of all scales, until one of them is set again.
  virtual void SetScalerScale(Vector3 scale) = 0;

  virtual void SetPartOfGoalActive(bool active) = 0;
  virtual void SetColor(Color color) = 0;
  virtual void AddChild(TransformBehaviour& child) = 0;

  virtual void SaveSortingLayerSettings() = 0;
  virtual void SetSortingLayer(const SpriteSortingSettings& settings) = 0;
  virtual void ResetSortingLayerSettings() = 0;  // to what was saved

  virtual void ForceRemoveFromGame() = 0;  // destroys what is shown, whoever owns it
};

// The soft body of a coloured piece, which follows the piece with a little delay.
class ChipBehaviour : public SlotComponentBehavoiour {
 public:
  virtual void SetLocalPosition(Vector3 position) = 0;
  virtual void ResetCloth() = 0;
  virtual void SetHasBounce(bool bounce) = 0;
};

// A thing that looks different with each layer it loses.
class MultiLayerItemBehaviour : public SlotComponentBehavoiour {
 public:
  virtual void SetLayerIndex(int index) = 0;  // held to the layers that there are
};

// A powerup.
class SolidPieceRenderer : public SlotComponentBehavoiour {
 public:
  virtual void Init(ChipType chipType) = 0;
};

// An end of a portal, or of a belt that leaves the board.
class PipeBehaviour {
 public:
  virtual ~PipeBehaviour() = default;

  virtual void SetScale(float scale) = 0;
  virtual void SetOffsetPosition(Vector3 offset) = 0;
  virtual Vector3 exitPosition() const = 0;  // in the world: where its particles appear
};

}  // namespace QvMatch3
