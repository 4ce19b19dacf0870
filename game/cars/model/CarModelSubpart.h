// A piece of a part: it comes on by itself or by hand, is held by nuts, opens, and has looks to choose from.
// "Seat" is where it belongs; it comes from its seat plus its offset.
#pragma once

#include "engine/model/Shape.h"
#include "engine/steps/Runner.h"
#include "game/cars/model/CarInfo.h"
#include "game/cars/model/CarModelInfo.h"

class CarModel;

// A look of a piece: one of them is seen, that which the player has chosen in its group.
class SubpartVariant : public Component {
 public:
  CarSubPartVariantInfo info;
};

// What one look of a group changes about one slot of a shape.
struct VariantModification {
  std::string groupName;
  int variantIndex = 0;
  Ref<Shape> rendererToApplyTo;
  size_t materialIndex = 0;
  std::shared_ptr<Material> materialToApply;  // none: what the model has there
};

class CarModelSubpart : public Component {
 public:
  // How pieces come, and how they open.
  struct Settings {
    float inDuration = 1;  // of those that grow
    float fromScale = 0, toScale = 1;
    Curve scaleCurve;
    float moveDuration = 0;  // of those that come from outside
    Curve moveCurve;
    float openDuration = 1;
    Curve openCurve;

    FIELDS(inDuration, fromScale, toScale, scaleCurve, moveDuration, moveCurve, openDuration, openCurve)
  };

  // How they show that something about them has changed.
  struct BlinkSettings {
    float inDuration = 1;
    float changeOffset = 0.1f;   // that a piece moves
    float changeScale = 1.025f;  // that the whole car grows
    Curve moveCurve;             // from there to where it was

    FIELDS(inDuration, changeOffset, changeScale, moveCurve)
  };

  CarSubPartInfo subpartInfo;
  Ref<CarModelPart> part;
  std::vector<Ref<SubpartVariant>> variants;
  std::string variantGroupName;  // of the paint that it wears; none: it has none
  std::vector<VariantModification> variantModifications;
  std::vector<Ref<Transform>> nutTransforms;  // where its nuts are when they are in
  Ref<Transform> handleTransform, variantHandle;
  Vector3 localPositionAtStart{0}, scaleAtStart{1};  // its seat
  Vector3 forwardDirection{0, 0, 1};                 // in the world: the way that it faces while it is closed
  bool isOpen = false;

  void Show(bool force = false);  // in the chosen looks; an old piece only by force
  void Hide();

  CarModel& model() const;
  std::string displayName() const;  // a key of the texts "RoomItemName/..."; none: the part's
  Vector3 wayOut() const;           // of its offset, as long as 1; 0 without one
  Vector3 handlePosition() const;   // where a finger holds it, in the world, while it is in its seat
  Vector3 middle() const;           // of what is seen of it, in the world, now

  CarModelInfo::VariantGroup* firstVariantGroup() const;  // or none
  bool HasVariantForGroup(const CarModelInfo::VariantGroup& group) const;

  void Rest();                          // in its seat, at once
  void SetOffsetPosition(float share);  // of its way: 0 in its seat, 1 where it comes from
  void SetExplodeOffset(float share);   // of its way in a car that comes apart
  void SetTogether(float together);     // how near it is to the others, which keep light from it

  Steps InAnimation(float delay = 0);
  Steps InAnimationScaleBounce();
  Steps InAnimationOffset();  // from where it is into its seat
  Steps DoShowChange(float scale);

  void Appear();                     // it grows where it is
  void RollAway();                   // out of sight
  void ShowChange(float scale = 1);  // a pulse
  void ChangeRotation();             // it opens, or closes

 private:
  Vector3 rest_{0};  // from its seat, in a car that is apart
  float share_ = 0;  // of its way that it is out
  float angle_ = 0;  // that it is open
  Runner activeAnimation{*this}, openAnimation{*this};

  Steps DoChangeRotation();
  Steps DoRollAway();
};
