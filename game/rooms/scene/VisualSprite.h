// One layer of a look, in the room's picture: "pivot", which it grows from, and "sprite" below it.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/rooms/scene/GraphicsSceneConfig.h"

class VisualSprite : public Component {
 public:
  Ref<SpriteRenderer> spriteRenderer;  // none for a layer without a picture
  GraphicsSceneConfig::VisualSprite visualSprite;
  Ref<Transform> pivotTransform, spriteTransform;

  void Init(const GraphicsSceneConfig::VisualSprite& layer);
  void ResetVisually();
  bool LeaveOutDamaged();  // its picture; answers whether that was
};
