// How much of a room's picture may be cut off, and what authors set for each thing in it.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/Singletons.h"
#include "game/profile/SingleCurrencyPrice.h"

// Changes to the place, size and rotation of a thing's button, which otherwise follow from its picture.
struct VisualObjectOverride {
  Vector3 iconHandlePositionOffset{0};
  Vector3 iconHandlePositionScale{1};
  Vector3 iconHandleRotation{0};  // degrees

  FIELDS(iconHandlePositionOffset, iconHandlePositionScale, iconHandleRotation)
};

class SceneObjectsDB : public AssetSingleton<SceneObjectsDB> {
 public:
  struct SceneObjectInfo {
    std::string displayName;  // in the texts' keys; empty: the thing's name with a capital letter
    std::vector<std::string> backwardDependencies;  // things that must be owned before it
    SingleCurrencyPrice price{.cost = 1, .currency = CurrencyType::diamonds};
    bool autoSelect = false;                  // its purchase opens by itself, once it can be paid
    std::string invitation;                   // said before that, with the first star
    std::vector<std::string> toSayAfterOpen;  // once it was bought
    int groupIndex = -1;
    bool isMarkersAbove = true;         // the thread is drawn over it, not behind it
    std::string thumbnailNamePrefix;    // of the layer that represents a look; empty: the first one
    std::string iconSpriteName;         // picture that the star is dragged onto; empty: the usual one
    std::string animationSettingsName;  // settings for its arrival; empty: those with the thing's name
    std::optional<VisualObjectOverride> objectOverride;
  };

  struct MarginsInfo {
    int totalWidth = 0, leftMargin = 0, rightMargin = 0;
    int totalHeight = 0, bottomMargin = 0, topMargin = 0;

    Vector2 visibleScenePercent() const {
      return {1 - static_cast<float>(leftMargin + rightMargin) / static_cast<float>(totalWidth),
              1 - static_cast<float>(bottomMargin + topMargin) / static_cast<float>(totalHeight)};
    }
    Vector2 marginsOffset() const { return {rightMargin - leftMargin, bottomMargin - topMargin}; }

    FIELDS(totalWidth, leftMargin, rightMargin, totalHeight, bottomMargin, topMargin)
  };

  MarginsInfo maxMargins;  // what may be cut off

  FIELDS(maxMargins)
};
