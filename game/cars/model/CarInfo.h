// What is written about a car: by the maker of its model, on the model's nodes, and by people, in the car's
// file (CarFile.h), which has the last word. Who it belongs to is told by the names; texts are keys.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "game/Engine.h"

class CarModelPart;

// A part: what the player buys.
struct CarPartInfo {
  enum class AnimType : int32_t { ScaleBounce, MoveOffset };

  std::vector<Ref<CarModelPart>> hideWhenAnyActive;  // it is not shown once one of these is owned
  bool isDefault = false;                            // there from the start, and never sold
  std::string displayName;                           // none: the part's own name
  std::string thingToSay;                            // once it is on the car
  std::vector<std::string> toSayBefore;
  std::string cameraName;
  int groupIndex = 0;         // it is sold once all of the group before is owned
  int explodeGroupIndex = 0;  // the highest leaves first
  AnimType animType = AnimType::ScaleBounce;
  bool suspendExploding = false;    // it stays where it is while the others leave
  bool confirmEachSubpart = false;  // its pieces are put on by hand, one after the other ...
  float delaySubpartAnimation = 0;  // ... or come by themselves, each so many seconds after the last
  std::string variantGroupToShowAfterPurchase;
  std::vector<std::string> animateChangeWithVariations;  // groups whose change all of the part shows

  FIELDS(hideWhenAnyActive, isDefault, displayName, thingToSay, toSayBefore, cameraName, groupIndex,
         explodeGroupIndex, animType, suspendExploding, confirmEachSubpart, delaySubpartAnimation,
         variantGroupToShowAfterPurchase, animateChangeWithVariations)
};

// A piece of a part: what the player has in his hands.
struct CarSubPartInfo {
  struct RotateSettings {
    bool enabled = false;  // it opens
    Vector3 axis{0};
    float initialAngle = 0, outAngle = 0;  // degrees

    FIELDS(enabled, axis, initialAngle, outAngle)
  };

  Vector3 offset{0};  // from its seat to where it comes from; nuts and the exploded view go the same way
  std::string displayName;
  std::string cameraName;
  bool showAtStart = false;    // it waits where it comes from
  bool directControl = false;  // it follows the finger
  bool removing = false;       // an old one, which is taken off
  bool overrideChangeAnimOffset = false;
  Vector3 changeAnimOffset{0, 1, 0};  // the way of its pulse, if that is not its offset's
  bool showChangeAnimAfterIn = false;
  bool showNutTutorialHand = false;
  std::vector<std::string> toSayBefore;  // the first line: before it is put on, or before its nuts come out
  std::vector<std::string> toSayBeforeWork;  // the first line: before its nuts go in, or an old one goes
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
