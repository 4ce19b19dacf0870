// Stretches a sprite over all that the main camera sees.
#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/World.h"
#include "game/Engine.h"

class ResizeSpriteToFitScreen : public Component {
 public:
  void OnEnabled() override { ResizeSpriteToScreen(); }

  void ResizeSpriteToScreen() {
    auto* renderer = object().Get<SpriteRenderer>();
    if (!renderer) return;
    transform().SetLocalScale(Vector3(1));
    Rect sprite = renderer->bounds();
    auto* camera = World::Find<Camera>();
    if (!camera || sprite.width == 0 || sprite.height == 0) return;
    Vector2 pixels = camera->view().pixels;
    float width = camera->height / pixels.y * pixels.x;
    transform().SetLocalScale({width / sprite.width, camera->height / sprite.height, 0});
  }

  FIELDS()
};
