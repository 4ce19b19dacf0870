// Pieces come in from behind the board's frame, or from under other cells, and leave through pipes. This cuts
// off the part of a piece that must not be seen there.
#pragma once

#include "engine/draw/DrawGroup.h"
#include "game/Engine.h"

namespace QvMatch3 {

class FrameCut : public engine::DrawGroup {
 public:
  std::optional<Rect> visiblePart;  // around the piece's centre; empty: all of it

  std::optional<Rect> Clip() const override { return visiblePart; }

  FIELDS()
};

}  // namespace QvMatch3
