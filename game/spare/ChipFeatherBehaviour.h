// A feather that marks a cell with a colour.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/Engine.h"
#include "game/match3/kinds/ItemColor.h"

namespace QvMatch3 {

class ChipFeatherBehaviour : public Component {
 public:
  struct ColorSetup {
    ItemColor itemColor = ItemColor::Red;
    Ref<SpriteRenderer> spriteRenderer;
    Color color;

    void Apply() const {
      if (spriteRenderer) spriteRenderer->color = color;
    }

    FIELDS(itemColor, spriteRenderer, color)
  };

  std::vector<ColorSetup> colors;

  void Init(ItemColor itemColor) {
    for (const ColorSetup& setup : colors) {
      if (setup.itemColor == itemColor) setup.Apply();
    }
  }

  FIELDS(colors)
};

}  // namespace QvMatch3
