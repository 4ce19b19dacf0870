// The look of a piece that is no cloth: a template serves several kinds, and shows the object of the one that
// it stands for, turned as that needs it.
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
  std::vector<Ref<Object>> boxSprites;  // behind the piece, where the colours of the game ask for them

  void Init(ChipType chipType);  // again when a rocket turns
  void UpdateLook(bool hasBoxes);

  FIELDS(chipTypeSettings, boxSprites)
};

}  // namespace QvMatch3
