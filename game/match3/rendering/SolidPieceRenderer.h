// The look of a piece that isn't soft. A template serves several kinds of pieces: it shows the object for its
// own kind, in that kind's rotation.
#pragma once

#include "engine/scene/Component.h"
#include "game/Engine.h"
#include "game/match3/kinds/ChipType.h"

namespace QvMatch3 {

class SolidPieceRenderer : public Component {
 public:
  struct ChipTypeSettings {
    ChipType chipType = ChipType::Unknown;
    Ref<Object> obj;
    Vector3 rotation{0};  // degrees

    FIELDS(chipType, obj, rotation)
  };

  std::vector<ChipTypeSettings> chipTypeSettings;
  std::vector<Ref<Object>> boxSprites;  // behind the piece; shown if the game's colours ask for them

  void Init(ChipType chipType);  // call it again when a rocket turns
  void UpdateLook(bool hasBoxes);

  FIELDS(chipTypeSettings, boxSprites)
};

}  // namespace QvMatch3
