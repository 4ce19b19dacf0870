// A part of a template that shows something of a thing on the board: its kind, its layers, its count. The
// board's view hands the thing's record to it once a frame.
#pragma once

#include "engine/scene/Component.h"
#include "game/Engine.h"
#include "game/match3/board/Shown.h"

namespace QvMatch3 {

class BoardView;

class PieceVisual : public Component {
 public:
  virtual void Show(const Shown& shown, BoardView& view) = 0;

  // It has left the board: its object lives on for so many seconds, to let a trail or sparks fade.
  virtual float OnGone() { return 0; }

  FIELDS()
};

}  // namespace QvMatch3
