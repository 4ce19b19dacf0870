// New pieces come in from behind the frame: what of one still lies there is cut off.
#pragma once

#include "engine/draw/DrawGroup.h"
#include "game/Engine.h"

namespace QvMatch3 {

class FrameCut : public engine::DrawGroup {
 public:
  std::optional<Rect> visiblePart;  // from the middle of the piece; none: all of it

  std::optional<Rect> Clip() const override { return visiblePart; }

  FIELDS()
};

}  // namespace QvMatch3
