#include "game/rooms/scene/VisualSprite.h"

#include <cmath>

#include "engine/base/Log.h"

void VisualSprite::Init(const GraphicsSceneConfig::VisualSprite& layer) {
  visualSprite = layer;
  pivotTransform = &World::Create("pivot", &object())->transform();
  spriteTransform = &World::Create("sprite", &pivotTransform->object())->transform();
  if (Sprite* sprite = layer.sprite) {
    const Rect bounds = sprite->bounds();
    const float ratio = bounds.width / bounds.height;
    const float wanted = static_cast<float>(layer.width()) / static_cast<float>(layer.height());
    if (!sprite->isDamaged() && !(std::abs(ratio - wanted) <= 0.01f * wanted))
      Log::Error(layer.spriteName, " WRONG ASPECT RATIO ", ratio, " ", wanted);
    spriteRenderer = spriteTransform->object().Add<SpriteRenderer>();
    spriteRenderer->sprite = sprite;
    spriteRenderer->tone.glow = layer.isLight ? 1 : 0;
    spriteRenderer->sortingLayer = SortingLayer("room");
    spriteRenderer->sortingOrder = layer.depth;
    spriteTransform->SetLocalScale({static_cast<float>(layer.width()) / bounds.width,
                                    static_cast<float>(layer.height()) / bounds.height, 1});
  }
  ResetVisually();
  spriteTransform->SetLocalPosition(layer.spritePosition() - layer.pivotPosition);
}

bool VisualSprite::LeaveOutDamaged() {
  const Sprite* sprite = spriteRenderer ? spriteRenderer->sprite.get() : nullptr;
  if (!sprite || !sprite->isDamaged()) return false;
  spriteRenderer->sprite = nullptr;
  spriteRenderer = nullptr;
  return true;
}

void VisualSprite::ResetVisually() {
  pivotTransform->SetLocalScale(Vector3(1));
  pivotTransform->SetLocalPosition(visualSprite.pivotPosition);
  if (spriteRenderer) spriteRenderer->color = {};
}
