// New pieces come in from behind the frame: what of one still lies there is cut off.
#pragma once

#include "engine/draw/DrawGroup.h"
#include "game/Engine.h"
#include "game/match3/kinds/IntVector2.h"

namespace QvMatch3 {

class FrameCut : public engine::DrawGroup {
 public:
  // Where things come in or leave: at a pipe, or from behind the frame.
  struct Mouth {
    Vector3 cell{0};      // its middle
    IntVector2 outwards;  // to the side where nothing is seen
  };

  std::optional<Rect> visiblePart;  // from the middle of the piece; none: all of it

  std::optional<Rect> Clip() const override { return visiblePart; }

  FIELDS()
};

}  // namespace QvMatch3
