// A car that is being built. The player buys its parts, and puts on the pieces of each part.
//
// Its object holds the tree of the model (CarCut.h), and has the name of the car, under which the progress is
// saved.
#pragma once

#include "game/cars/model/CarCameraSettings.h"
#include "game/cars/model/CarModelPart.h"
#include "game/cars/model/CarNut.h"
#include "game/cars/model/ExplodeAnimation.h"
#include "game/home/progress/ProgressState.h"
#include "game/home/progress/RoomsBackend.h"

// What a finger touches.
struct PartCollider {
  CarModelPart* part = nullptr;
  CarModelSubpart* subpart = nullptr;  // null if it touches only the part itself

  static PartCollider Of(const Shape& shape);  // both are null if the shape isn't part of a car

  CarModelInfo::VariantGroup* variantGroup() const;  // the looks to choose here: the piece's, or the part's
};

class CarModel : public Component {
 public:
  std::vector<Ref<CarModelPart>> parts;  // in the order of the model's nodes
  CarModelInfo modelInfo;
  CameraSetups cameraSetups;
  CarNutsPool nuts;
  ExplodeAnimation explodeAnimation;
  Runner exploding{*this};  // pulls the car apart or puts it together, even while the slider is hidden

  // Shows the parts that the player owns, with all pieces in their places.
  void InitForRuntime();

  std::shared_ptr<RoomsBackend::RoomAccessor> roomBackend() const {
    return RoomsBackend::instance()->GetRoom(object().name);
  }
  bool isPassed() const { return roomBackend()->isPassed(); }
  void SetIsPassed(bool passed) { roomBackend()->SetIsPassed(passed); }

  ProgressState GetProgressState() const;  // of what can be bought
  std::vector<CarModelPart*> AvailablePartsAsTasks() const;
  bool IsAllElementsPickedUpInGroup(int index) const;
  CarModelPart* GetPart(const std::string& name) const;  // may be null

  // The pieces on which a change of this group is seen.
  std::vector<CarModelSubpart*> AllOwnedSubpartsInVariantGroup(const CarModelInfo::VariantGroup& group) const;

  void RefreshVisibilityOnParts();  // call it after something was bought or chosen

  void ShowChange();                                                          // the whole car pulses
  void ShowChange(const CarModelInfo::VariantGroup& group, float scale = 1);  // only the changed pieces
  void Give(Vector3 way);  // the car gives way a little and comes back: a piece lands on it

 private:
  Runner animation{*this}, giving_{*this};

  Steps DoShowChange();
  Steps DoGive(Vector3 way);
};
