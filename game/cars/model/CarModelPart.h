// A part of a car, which the player buys for a star. Whether it is owned is read from the progress
// (RoomsBackend.h) each time.
#pragma once

#include "engine/draw/Sprite.h"
#include "game/cars/model/CarModelSubpart.h"

class CarModelPart : public Component {
 public:
  CarPartInfo partInfo;
  Ref<CarModel> model;
  std::vector<Ref<CarModelSubpart>> subparts;     // in the order of fitting
  std::vector<Ref<Object>> paintTransformations;  // sprayed before the pieces are seen; hidden otherwise
  Ref<Transform> buttonHandleTransform;

  bool isOwned() const;         // or there from the start
  void SetIsOwned(bool owned);  // saves it at once
  bool isUnlocked() const;
  bool shouldShow() const;

  std::string displayName() const;  // a key of the texts "RoomItemName/..."
  Sprite* picture() const;          // of the part alone; may be null

  void SetActiveIfOwned();
  void HideSubparts();
  void ShowSubpartsIfRemoving();

  Vector3 buttonHandlePosition() const;     // in the world
  Vector3 directionHandlePosition() const;  // the side that its first piece comes from

  std::vector<CarModelSubpart*> subpartsWithInteraction() const;  // those that open
  CarModelInfo::VariantGroup* firstVariantGroup() const;          // may be null
};
