// A common alpha value for several sprites, which animations can change.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/Engine.h"

class SpriteGroup : public Component {
 public:
  std::vector<Ref<SpriteRenderer>> sprites;
  float alphaValue = 0;

  void OnAnimated() override {
    for (SpriteRenderer* sprite : sprites) {
      if (sprite) sprite->color.a = alphaValue;
    }
  }

  FIELDS(sprites, alphaValue)
};
