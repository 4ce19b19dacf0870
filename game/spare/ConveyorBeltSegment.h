// A straight part of a conveyor belt: a moving strip, with a picture at each end. All segments of a belt
// share the strip's material, so that they move and change colour together.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/spare/TiledSpriteRenderer.h"

namespace QvMatch3 {

class ConveyorBeltSegment : public Component {
 public:
  Ref<TiledSpriteRenderer> tiledSegment;
  Ref<SpriteRenderer> start, end;

  // Covers numSlots cells of this size, upwards from the object's position, which is the middle of the first
  // cell.
  void Init(int numSlots, Vector2 slotSize);
  void SetScaleToMatch(SpriteRenderer& picture) const;  // makes it two units wide

  void SetTile(float tile);  // offset of the strip, in lengths of its picture
  Color GetColor() const;
  void SetColor(const Color& color);

  FIELDS(tiledSegment, start, end)

 private:
  Material* material() const { return tiledSegment ? tiledSegment->material.get() : nullptr; }
  float PutToEnd(SpriteRenderer& picture) const;  // returns half its height
};

}  // namespace QvMatch3
