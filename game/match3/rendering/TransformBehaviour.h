// Part of every template of the board. It says which child follows a thing's offsets, which one takes its
// scale, and which renderers take its colour, alpha, brightness, text and layer.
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
  Ref<Object> childrenContainer;  // parent of things that hang on this one
  std::vector<Ref<SpriteRenderer>> spriteRenderers;
  std::vector<Ref<SquareClothRenderer>> clothRenderers;
  std::vector<Ref<Label>> textRenderers;
  Ref<FrameCut> frameCut;  // cuts off the part that is still in a generator or a pipe

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, offsetTransform, scalerTransform, childrenContainer, spriteRenderers,
              clothRenderers, textRenderers, frameCut)

 private:
  // Values as authored. Those of the record are applied on top.
  struct Own {
    Color color;
    Sorting sorting;
  };
  std::vector<Own> own_;  // of the sprites, then of the cloths, then of the texts
  Ref<Object> hangsOn_;
  int text_ = 0;
  SpriteSortingSettings sortingAsked_;  // by the record; sorting_ is the same for the renderers
  std::optional<Sorting> sorting_;

  void ReadOwn();
};

}  // namespace QvMatch3
