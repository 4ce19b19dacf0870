// A slate that shows one of its pictures: the one that the level names for its cell. Where it names none,
// that is the one without a name.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Object.h"
#include "game/match3/pieces/LayeredBlockers.h"
#include "game/match3/rendering/PieceVisual.h"

namespace QvMatch3 {

class SlotColorSlateBehaviour : public PieceVisual {
 public:
  struct SpriteDescriptor {
    std::string spriteName;
    Ref<SpriteRenderer> sprite;

    FIELDS(spriteName, sprite)
  };

  std::vector<SpriteDescriptor> sprites;

  void Init(std::string_view spriteName) {
    for (const SpriteDescriptor& entry : sprites) {
      if (entry.sprite) entry.sprite->object().SetActive(entry.spriteName == spriteName);
    }
  }

  void Show(const Shown& shown, BoardView&) override {
    auto* slate = dynamic_cast<const SlotColorSlate*>(shown.component);
    if (slate && !std::exchange(isShown_, true)) Init(slate->spriteName);
  }

  FIELDS_WITH(PieceVisual, sprites)

 private:
  bool isShown_ = false;
};

}  // namespace QvMatch3
