// Blockers and marks that are drawn as one cover over all their cells, not piece by piece. They are
// components of the board's template. BoardView calls Render of each once a frame; a shape is built again
// only when other cells are covered.
//
// The objects that an overlay shows must be hidden in the template: an overlay that never finds a cell to
// cover doesn't touch them.
#pragma once

#include "engine/scene/Object.h"
#include "engine/ui/Group.h"
#include "game/match3/rendering/BorderTilemapRenderer.h"
#include "game/match3/rendering/CoveredSlots.h"
#include "game/match3/rendering/SlotsRendererPool.h"
#include "game/match3/rendering/TilesFrame.h"

namespace QvMatch3 {

class BoardOverlay : public Component {
 public:
  virtual void OnNewGame() {}  // called when the board view gets another game
  virtual void Render(const Match3Board& board) = 0;

  FIELDS()
};

// Draws a floor and a frame for all cells that IsCovered accepts.
class FramedOverlay : public BoardOverlay {
 public:
  Ref<TilesFrame> frame;

  void Render(const Match3Board& board) override;

  FIELDS_WITH(BoardOverlay, frame)

 protected:
  virtual bool IsCovered(const Slot& slot) const = 0;
  virtual void ShowOver(CoveredSlots& slots);  // called when the covered cells have changed

 private:
  CoveredSlots slots_;
};

// A dark sheet over the screen. In a tutorial it is open at the cells of the move that is taught. While the
// player aims a powerup, it is open over the whole board.
class TutorialSlotHighlighter final : public FramedOverlay {
 public:
  Ref<Group> sheet;  // fades in and out
  float fadeDuration = 0.2f;

  void Render(const Match3Board& board) override;

  FIELDS_WITH(FramedOverlay, sheet, fadeDuration)

 private:
  bool isWanted_ = false;

  bool IsCovered(const Slot& slot) const override;
  void ShowOver(CoveredSlots& slots) override;
};

// The frame around the cells of a hint.
class HintFrame final : public BoardOverlay {
 public:
  Ref<SlotsRendererPool> slotsRendererPool;

  void Render(const Match3Board& board) override;

  FIELDS_WITH(BoardOverlay, slotsRendererPool)

 private:
  CoveredSlots slots_;
  Ref<TilesBorderRenderer> border_;
};

class BubbleSlotsBorderRenderer final : public BoardOverlay {
 public:
  Ref<BorderTilemapRenderer> tilemapRenderer;

  void Render(const Match3Board& board) override;

  FIELDS_WITH(BoardOverlay, tilemapRenderer)

 private:
  CoveredSlots slots_;
};

// A cover that only ever shrinks. Once nothing is left of it, it isn't looked for again in this game.
class FadingLayer {
 public:
  void OnNewGame() { isOver_ = false; }

  template <class Test>
  void Render(BorderTilemapRenderer* renderer, const Match3Board& board, Test isCovered) {
    if (isOver_ || !renderer || !slots_.Update(board, isCovered)) return;
    renderer->ShowBorder(slots_);
    renderer->object().SetActive(slots_.count() > 0);
    isOver_ = slots_.count() == 0;
  }

 private:
  CoveredSlots slots_;
  bool isOver_ = false;
};

class SnowCoverBorderRenderer final : public BoardOverlay {
 public:
  Ref<BorderTilemapRenderer> levelRenderer;

  void OnNewGame() override { snow_.OnNewGame(); }
  void Render(const Match3Board& board) override;

  FIELDS_WITH(BoardOverlay, levelRenderer)

 private:
  FadingLayer snow_;
};

// Draws the holes in which things are buried, and over them the slates, in one or two layers.
class HiddenElementBorderRenderer : public BoardOverlay {
 public:
  Ref<BorderTilemapRenderer> holeRenderer, level1Renderer, level2Renderer;
  bool useHole = true;

  void OnNewGame() override {
    for (FadingLayer* layer : {&hole_, &level1_, &level2_}) layer->OnNewGame();
  }
  void Render(const Match3Board& board) override;

  FIELDS_WITH(BoardOverlay, holeRenderer, level1Renderer, level2Renderer, useHole)

 private:
  FadingLayer hole_, level1_, level2_;
};

}  // namespace QvMatch3
