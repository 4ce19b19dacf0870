// One layer of a look, in the room's picture. The layer grows from the child "pivot"; "sprite" below that
// shows it.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/rooms/scene/GraphicsSceneConfig.h"

class VisualSprite : public Component {
 public:
  Ref<SpriteRenderer> spriteRenderer;  // null for a layer without a picture
  GraphicsSceneConfig::VisualSprite visualSprite;
  Ref<Transform> pivotTransform, spriteTransform;

  void Init(const GraphicsSceneConfig::VisualSprite& layer);
  void ResetVisually();
  bool LeaveOutDamaged();  // removes a damaged picture; returns whether it was damaged
};
