// The authored data of a car's parts and pieces. It is noted on the nodes of the car's model, and the car's
// file (CarFile.h) can replace each field. Texts for the player are keys of the translations.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "game/Engine.h"

class CarModelPart;

// A part: what the player buys.
struct CarPartInfo {
  enum class AnimType : int32_t { ScaleBounce, MoveOffset };

  std::vector<Ref<CarModelPart>> hideWhenAnyActive;  // the part is hidden once one of these is owned
  bool isDefault = false;                            // there from the start, and never sold
  std::string displayName;                           // empty: the part's own name
  std::string thingToSay;                            // said once the part is on the car
  std::vector<std::string> toSayBefore;
  std::string cameraName;
  int groupIndex = 0;         // sold once everything in the group before is owned
  int explodeGroupIndex = 0;  // in the exploded view, the highest leaves first
  AnimType animType = AnimType::ScaleBounce;
  bool suspendExploding = false;    // it keeps its place in the exploded view
  bool confirmEachSubpart = false;  // its pieces are put on by hand, one after the other ...
  float delaySubpartAnimation = 0;  // ... or come by themselves, each so many seconds after the last
  std::string variantGroupToShowAfterPurchase;
  std::vector<std::string> animateChangeWithVariations;  // a change of these groups shows on the whole part

  FIELDS(hideWhenAnyActive, isDefault, displayName, thingToSay, toSayBefore, cameraName, groupIndex,
         explodeGroupIndex, animType, suspendExploding, confirmEachSubpart, delaySubpartAnimation,
         variantGroupToShowAfterPurchase, animateChangeWithVariations)
};

// A piece of a part: what the player puts on or takes off.
struct CarSubPartInfo {
  struct RotateSettings {
    bool enabled = false;  // the piece can be opened
    Vector3 axis{0};
    float initialAngle = 0, outAngle = 0;  // degrees

    FIELDS(enabled, axis, initialAngle, outAngle)
  };

  Vector3 offset{0};  // from its seat to where it comes from; nuts and the exploded view use its direction
  std::string displayName;
  std::string cameraName;
  bool showAtStart = false;    // it is shown where it comes from, before it is put on
  bool directControl = false;  // it follows the finger
  bool removing = false;       // an old piece, which is taken off
  bool overrideChangeAnimOffset = false;
  Vector3 changeAnimOffset{0, 1, 0};  // direction of its pulse, if it isn't that of its offset
  bool showChangeAnimAfterIn = false;
  bool showNutTutorialHand = false;
  std::vector<std::string> toSayBefore;  // the first is said before it is put on, or before its nuts come out
  std::vector<std::string> toSayBeforeWork;  // the first is said before its nuts go in, or an old piece goes
  bool hideToSayWhenWorking = false;
  RotateSettings rotateSettings;

  FIELDS(offset, displayName, cameraName, showAtStart, directControl, removing, overrideChangeAnimOffset,
         changeAnimOffset, showChangeAnimAfterIn, showNutTutorialHand, toSayBefore, toSayBeforeWork,
         hideToSayWhenWorking, rotateSettings)
};

// One look of a piece.
struct CarSubPartVariantInfo {
  std::string groupName;
  int index = 0;  // among the looks of its piece

  FIELDS(groupName, index)
};
