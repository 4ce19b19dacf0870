// Blockers that are drawn as one cover over all cells that carry them, and not piece by piece. They are
// components of the board's template. Whoever draws the board has each look at it once a frame; a shape is
// built again only when other cells are covered.
//
// What an overlay shows is hidden in the template: one that finds nothing to cover leaves it as it is.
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
  virtual void OnNewGame() {}  // on the same board
  virtual void Render(const Match3Board& board) = 0;

  FIELDS()
};

// A floor and a frame for all that stands there of a kind.
class FramedOverlay : public BoardOverlay {
 public:
  Ref<TilesFrame> frame;

  void Render(const Match3Board& board) override;

  FIELDS_WITH(BoardOverlay, frame)

 protected:
  virtual bool IsCovered(const Slot& slot) const = 0;
  virtual void ShowOver(CoveredSlots& slots);  // which are others than before

 private:
  CoveredSlots slots_;
};

// A dark sheet over the screen, open where the move is that is being taught; over the whole board while the
// player aims a powerup.
class TutorialSlotHighlighter final : public FramedOverlay {
 public:
  Ref<Group> sheet;  // it comes and goes softly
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

// A cover that is only ever taken away: once nothing is left of it, it does not come back in this game.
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

// The holes in which things are buried, and over them the slates, each level thicker by one layer.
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
