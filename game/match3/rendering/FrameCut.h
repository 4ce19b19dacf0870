// New pieces come in from behind the frame. This cuts off the part of a piece that is still behind it.
#pragma once

#include "engine/draw/DrawGroup.h"
#include "game/Engine.h"
#include "game/match3/kinds/IntVector2.h"

namespace QvMatch3 {

class FrameCut : public engine::DrawGroup {
 public:
  // The place where a piece comes in or leaves: at a pipe, or from behind the frame.
  struct Mouth {
    Vector3 cell{0};      // its middle
    IntVector2 outwards;  // towards the side where nothing is drawn
  };

  std::optional<Rect> visiblePart;  // from the middle of the piece; empty: all of it

  std::optional<Rect> Clip() const override { return visiblePart; }

  FIELDS()
};

}  // namespace QvMatch3
