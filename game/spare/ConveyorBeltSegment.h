// A straight part of a belt: a strip that runs, between a picture at either end. The strip's material is
// shared, so that all of a belt run and change colour as one.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/spare/TiledSpriteRenderer.h"

namespace QvMatch3 {

class ConveyorBeltSegment : public Component {
 public:
  Ref<TiledSpriteRenderer> tiledSegment;
  Ref<SpriteRenderer> start, end;

  // Over so many cells of this size, upward from the object's place: the middle of the first one.
  void Init(int numSlots, Vector2 slotSize);
  void SetScaleToMatch(SpriteRenderer& picture) const;  // two units wide

  void SetTile(float tile);  // how far the strip has run, in pictures
  Color GetColor() const;
  void SetColor(const Color& color);

  FIELDS(tiledSegment, start, end)

 private:
  Material* material() const { return tiledSegment ? tiledSegment->material.get() : nullptr; }
  float PutToEnd(SpriteRenderer& picture) const;  // half of its height
};

}  // namespace QvMatch3
