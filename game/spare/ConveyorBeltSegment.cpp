#include "game/spare/ConveyorBeltSegment.h"

#include "engine/scene/Object.h"

namespace QvMatch3 {

void ConveyorBeltSegment::Init(int numSlots, Vector2 slotSize) {
  const float length = static_cast<float>(numSlots) * slotSize.y;
  if (tiledSegment) {
    tiledSegment->Clear();
    tiledSegment->DrawRectangle({-slotSize.x / 2, -slotSize.y / 2, slotSize.x, length},
                                {0, 0, 1, static_cast<float>(numSlots)});
  }
  if (start) {
    const float half = PutToEnd(*start);
    start->transform().SetLocalPosition({0, half - slotSize.y / 2, 0});
  }
  if (end) {
    const float half = PutToEnd(*end);
    end->transform().SetLocalPosition({0, length - half, 0});
  }
}

void ConveyorBeltSegment::SetScaleToMatch(SpriteRenderer& picture) const {
  Transform& place = picture.transform();
  const float half = picture.bounds().width / 2 * place.scale.x;
  if (half <= 0) return;
  place.SetLocalScale(place.scale / Vector3(half, half, 1));
}

float ConveyorBeltSegment::PutToEnd(SpriteRenderer& picture) const {
  SetScaleToMatch(picture);
  return picture.bounds().height / 2 * picture.transform().scale.y;
}

void ConveyorBeltSegment::SetTile(float tile) {
  if (Material* shared = material()) shared->textureOffset = {0, -tile};
}

Color ConveyorBeltSegment::GetColor() const {
  const Material* shared = material();
  return shared ? shared->color : Color();
}

void ConveyorBeltSegment::SetColor(const Color& color) {
  if (Material* shared = material()) shared->color = color;
}

}  // namespace QvMatch3
