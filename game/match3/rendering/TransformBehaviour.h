// The wiring of every template of the board: which child follows a thing's offsets, which takes its scales,
// and which renderers take its colour, alpha, brightness, text and layer.
#pragma once

#include <vector>

#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Label.h"
#include "game/match3/rendering/FrameCut.h"
#include "game/match3/rendering/PieceVisual.h"
#include "game/match3/rendering/SquareClothRenderer.h"

namespace QvMatch3 {

class TransformBehaviour : public PieceVisual {
 public:
  Ref<Object> offsetTransform, scalerTransform;
  Ref<Object> childrenContainer;  // of things that hang on this one
  std::vector<Ref<SpriteRenderer>> spriteRenderers;
  std::vector<Ref<SquareClothRenderer>> clothRenderers;
  std::vector<Ref<Label>> textRenderers;
  Ref<FrameCut> frameCut;  // of what generators make

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, offsetTransform, scalerTransform, childrenContainer, spriteRenderers,
              clothRenderers, textRenderers, frameCut)

 private:
  // As authored: what the record says is laid over it.
  struct Own {
    Color color;
    Sorting sorting;
  };
  std::vector<Own> own_;  // of the sprites, then of the cloths, then of the texts
  Ref<Object> hangsOn_;
  int text_ = 0;
  std::optional<FrameCut::Mouth> mouth_;  // through which it comes in
  SpriteSortingSettings sortingAsked_;    // by the record, and what that is for the drawing
  std::optional<Sorting> sorting_;

  void ReadOwn();
};

}  // namespace QvMatch3
