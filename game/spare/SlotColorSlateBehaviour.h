// A slate that shows the picture named by the level for its cell. If the level gives no name, the picture
// without a name is shown.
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
