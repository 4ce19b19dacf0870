// The glow of a slot, in front of its ground or behind everything.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/match3/rendering/PieceVisual.h"

namespace QvMatch3 {

class SlotLightBehaviour : public PieceVisual {
 public:
  Ref<SpriteRenderer> lightSprite;
  Ref<SpriteRenderer> slotBckSprite;  // the ground of every other cell

  void Show(const Shown& shown, BoardView&) override {
    if (lightSprite) {
      lightSprite->visible = shown.brightness > 0;
      lightSprite->color.a = shown.brightness;
    }
    if (slotBckSprite) slotBckSprite->visible = shown.look.isPatternActive;
  }

  FIELDS_WITH(PieceVisual, lightSprite, slotBckSprite)
};

}  // namespace QvMatch3
