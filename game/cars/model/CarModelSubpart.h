// A piece of a part. It comes by itself or is put on by hand. It may be held by nuts, open like a door, and
// have looks to choose from. Its seat is the place where it belongs; it comes from its seat plus its offset.
#pragma once

#include "engine/model/Shape.h"
#include "engine/steps/Runner.h"
#include "game/cars/model/CarInfo.h"
#include "game/cars/model/CarModelInfo.h"

class CarModel;

// One look of a piece. Only the look that the player has chosen in its group is shown.
class SubpartVariant : public Component {
 public:
  CarSubPartVariantInfo info;
};

// The material that one look of a group gives to one slot of a shape.
struct VariantModification {
  std::string groupName;
  int variantIndex = 0;
  Ref<Shape> rendererToApplyTo;
  size_t materialIndex = 0;
  std::shared_ptr<Material> materialToApply;  // null: the model's own
};

class CarModelSubpart : public Component {
 public:
  // How pieces arrive, and how they open.
  struct Settings {
    float inDuration = 1;  // for pieces that grow
    float fromScale = 0, toScale = 1;
    Curve scaleCurve;
    float moveDuration = 0;  // for pieces that come from outside
    Curve moveCurve;
    float openDuration = 1;
    Curve openCurve;

    FIELDS(inDuration, fromScale, toScale, scaleCurve, moveDuration, moveCurve, openDuration, openCurve)
  };

  // The pulse that shows that something has changed.
  struct BlinkSettings {
    float inDuration = 1;
    float changeOffset = 0.1f;   // how far a piece moves
    float changeScale = 1.025f;  // how much the whole car grows
    Curve moveCurve;             // from there back

    FIELDS(inDuration, changeOffset, changeScale, moveCurve)
  };

  CarSubPartInfo subpartInfo;
  Ref<CarModelPart> part;
  std::vector<Ref<SubpartVariant>> variants;
  std::string variantGroupName;  // of its paint; empty if it has none
  std::vector<VariantModification> variantModifications;
  std::vector<Ref<Transform>> nutTransforms;  // where its nuts are when they are in
  Ref<Transform> handleTransform, variantHandle;
  Vector3 localPositionAtStart{0}, scaleAtStart{1};  // its seat
  Vector3 forwardDirection{0, 0, 1};                 // in the world: where it faces while it is closed
  bool isOpen = false;

  void Show(bool force = false);  // in the chosen looks; an old piece only with force
  void Hide();

  CarModel& model() const;
  std::string displayName() const;  // a key of the texts "RoomItemName/..."; by default the part's
  Vector3 wayOut() const;           // the direction of its offset, with length 1; 0 without an offset
  Vector3 handlePosition() const;   // where a finger holds it, in the world, while it is in its seat
  Vector3 middle() const;           // of its visible shapes, in the world

  CarModelInfo::VariantGroup* firstVariantGroup() const;  // may be null
  bool HasVariantForGroup(const CarModelInfo::VariantGroup& group) const;

  void Rest();                          // puts it into its seat at once
  void SetOffsetPosition(float share);  // of its way: 0 in its seat, 1 where it comes from
  void SetExplodeOffset(float share);   // of its way in the exploded view
  void SetTogether(float together);     // 0: apart; 1: among the other pieces, which shade it

  Steps InAnimation(float delay = 0);
  Steps InAnimationScaleBounce();
  Steps InAnimationOffset();  // from where it is into its seat
  Steps DoShowChange(float scale);

  void Appear();                     // it grows where it is
  void RollAway();                   // out of sight
  void ShowChange(float scale = 1);  // a pulse
  void ChangeRotation();             // opens or closes it

 private:
  Vector3 rest_{0};  // from its seat, in the exploded view
  float share_ = 0;  // of its way; 0 in its seat
  float angle_ = 0;  // how far it is open
  Runner activeAnimation{*this}, openAnimation{*this};

  Steps DoChangeRotation();
  Steps DoRollAway();
};
