// A car that is being built: parts that the player buys, each of pieces that he puts on.
//
// Its object holds the tree of the model (CarCut.h), and bears the car's name, which its progress is saved
// under.
#pragma once

#include "game/cars/model/CarCameraSettings.h"
#include "game/cars/model/CarModelPart.h"
#include "game/cars/model/CarNut.h"
#include "game/cars/model/ExplodeAnimation.h"
#include "game/home/progress/ProgressState.h"
#include "game/home/progress/RoomsBackend.h"

// What a finger met.
struct PartCollider {
  CarModelPart* part = nullptr;
  CarModelSubpart* subpart = nullptr;  // none for what belongs to the part itself

  static PartCollider Of(const Shape& shape);  // nothing for what is no car's

  CarModelInfo::VariantGroup* variantGroup() const;  // that one chooses here: the piece's, else the part's
};

class CarModel : public Component {
 public:
  std::vector<Ref<CarModelPart>> parts;  // in the order of fitting
  CarModelInfo modelInfo;
  CameraSetups cameraSetups;
  CarNutsPool nuts;
  ExplodeAnimation explodeAnimation;

  // Shows what the player has of it, in one piece.
  void InitForRuntime();

  std::shared_ptr<RoomsBackend::RoomAccessor> roomBackend() const {
    return RoomsBackend::instance()->GetRoom(object().name);
  }
  bool isPassed() const { return roomBackend()->isPassed(); }
  void SetIsPassed(bool passed) { roomBackend()->SetIsPassed(passed); }

  ProgressState GetProgressState() const;  // of what can be bought
  std::vector<CarModelPart*> AvailablePartsAsTasks() const;
  bool IsAllElementsPickedUpInGroup(int index) const;
  CarModelPart* GetPart(const std::string& name) const;  // or none

  // Those that a change of this group is seen on.
  std::vector<CarModelSubpart*> AllOwnedSubpartsInVariantGroup(const CarModelInfo::VariantGroup& group) const;

  void RefreshVisibilityOnParts();  // after something was bought, or chosen

  void ShowChange();                                                          // all of it pulses
  void ShowChange(const CarModelInfo::VariantGroup& group, float scale = 1);  // only what it is seen on
  void Give(Vector3 way);  // something has landed on it: it gives a little, and comes back

 private:
  Runner animation{*this}, giving_{*this};

  Steps DoShowChange();
  Steps DoGive(Vector3 way);
};
