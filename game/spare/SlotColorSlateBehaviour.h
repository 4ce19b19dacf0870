// A slate that shows one of its pictures, by name.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"

namespace QvMatch3 {

class SlotColorSlateBehaviour : public Component {
 public:
  struct SpriteDescriptor {
    std::string spriteName;
    Ref<SpriteRenderer> sprite;

    FIELDS(spriteName, sprite)
  };

  std::vector<SpriteDescriptor> sprites;

  void Init(const std::string& spriteName) {
    for (const SpriteDescriptor& entry : sprites) {
      if (entry.sprite) entry.sprite->object().SetActive(entry.spriteName == spriteName);
    }
  }

  FIELDS(sprites)
};

}  // namespace QvMatch3
