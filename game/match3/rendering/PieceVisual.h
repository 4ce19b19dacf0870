// A part of a template that shows one aspect of a thing on the board: its kind, its layers, its count.
// BoardView passes it the thing's record once a frame.
#pragma once

#include "engine/scene/Component.h"
#include "game/Engine.h"
#include "game/match3/board/Shown.h"

namespace QvMatch3 {

class BoardView;

class PieceVisual : public Component {
 public:
  virtual void Show(const Shown& shown, BoardView& view) = 0;

  // Called when the thing has left the board. Returns for how many seconds its object must stay, so that a
  // trail or sparks can fade.
  virtual float OnGone() { return 0; }

  FIELDS()
};

}  // namespace QvMatch3
