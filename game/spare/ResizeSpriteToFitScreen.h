// Stretches a sprite to fill the view of the main camera.
#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"

class ResizeSpriteToFitScreen : public Component {
 public:
  void OnEnabled() override { ResizeSpriteToScreen(); }
  void OnScreenChanged() override { ResizeSpriteToScreen(); }

  void ResizeSpriteToScreen() {
    auto* renderer = object().Get<SpriteRenderer>();
    if (!renderer) return;
    transform().SetLocalScale(Vector3(1));
    Rect sprite = renderer->bounds();
    auto cameras = Camera::InOrder();
    auto main = std::ranges::find_if(cameras, [](Camera* camera) { return !camera->target; });
    if (main == cameras.end() || sprite.width <= 0 || sprite.height <= 0) return;
    Vector2 seen = (*main)->Seen();
    transform().SetLocalScale({seen.x / sprite.width, seen.y / sprite.height, 0});
  }
};
