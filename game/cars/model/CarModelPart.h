// A part of a car: what the player buys for a star. Whether he owns it stands in the progress
// (RoomsBackend.h), and is read from there each time.
#pragma once

#include "engine/draw/Sprite.h"
#include "game/cars/model/CarModelSubpart.h"

class CarModelPart : public Component {
 public:
  CarPartInfo partInfo;
  Ref<CarModel> model;
  std::vector<Ref<CarModelSubpart>> subparts;     // in the order of fitting
  std::vector<Ref<Object>> paintTransformations;  // what is sprayed before its pieces are seen; hidden
  Ref<Transform> buttonHandleTransform;

  bool isOwned() const;         // or there from the start
  void SetIsOwned(bool owned);  // it is saved at once
  bool isUnlocked() const;
  bool shouldShow() const;

  std::string displayName() const;  // a key of the texts "RoomItemName/..."
  Sprite* picture() const;          // of it alone; none where nobody has made one

  void SetActiveIfOwned();
  void HideSubparts();
  void ShowSubpartsIfRemoving();

  Vector3 buttonHandlePosition() const;     // in the world
  Vector3 directionHandlePosition() const;  // the side that its first piece comes from

  std::vector<CarModelSubpart*> subpartsWithInteraction() const;  // that open
  CarModelInfo::VariantGroup* firstVariantGroup() const;          // or none
};
