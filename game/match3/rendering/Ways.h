// The looks of walls, pipes, ramps, exits, special generators, belts and carpets.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/core/ComponentPool.h"
#include "game/match3/rendering/BoardOverlays.h"
#include "game/match3/rendering/PieceVisual.h"
#include "game/match3/rendering/RunningStrip.h"

namespace QvMatch3 {

// A wall on one side of its cell.
class WallBehaviour : public PieceVisual {
 public:
  Ref<Object> wallVertical, wallHorizontal;

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, wallVertical, wallHorizontal)
};

// The end of a pipe. It stretches while something passes.
class PipeBehaviour : public PieceVisual {
 public:
  Ref<Object> rotator;
  std::vector<Ref<SpriteRenderer>> coloredSprites;
  std::vector<Ref<Object>> visibleWhenEntrance, visibleWhenExit;

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, rotator, coloredSprites, visibleWhenEntrance, visibleWhenExit)

 private:
  bool isShown_ = false;
};

// Arrows that run over a gap, or out of the board.
class JumpRampBehaviour : public PieceVisual {
 public:
  Ref<Object> rotator;  // its arrows point up
  Ref<RunningStrip> arrows;

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, rotator, arrows)

 private:
  float offset_ = 0;
  int step_ = -1;  // the step that was drawn last
};

// The icons of what a generator makes, side by side.
class SpecialGeneratorBehaviour : public PieceVisual {
 public:
  ComponentPool pool;
  float availableSize = 0.9f;

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, pool, availableSize)

 private:
  bool isShown_ = false;
};

// All belts of a board. Their pictures run while the belts move.
class ConveyorBeltBehaviour : public BoardOverlay {
 public:
  Ref<RunningStrip> strips;

  void Render(const Match3Board& board) override;

  FIELDS_WITH(BoardOverlay, strips)

 private:
  float shown_ = -1;  // the sum of all changing values when it was last drawn
};

// The carpet, drawn as one area with a border.
class CarpetSpreadBehaviour final : public FramedOverlay {
  bool IsCovered(const Slot& slot) const override { return slot.hasCarpet(); }
};

}  // namespace QvMatch3
