// Shows a sprite in its rectangle. The sprite's borders keep their size; its margins, with shadow and glow,
// extend beyond the rectangle. Without a sprite the image is a plain rectangle.
#pragma once

#include "engine/draw/Sprite.h"
#include "engine/ui/Element.h"

namespace engine {

enum class ImageMode : uint8_t {
  Sliced,  // corners keep their size; edges and middle stretch, or repeat if the sprite says so
  Plain,   // all of it is stretched
  Tiled,   // all of it repeats at its own size, from the lower left
};

enum class FillFrom : uint8_t {
  Left,
  Right,
  Bottom,
  Top,
  Clockwise,
  Counterclockwise
};  // the last two turn, starting at 12 o'clock

class Image : public Element {
 public:
  // Authored fields. Once the image is shown, change them through SetSprite and SetFill.
  Ref<Sprite> sprite;
  ImageMode mode = ImageMode::Sliced;
  bool keepsAspect = false;  // scaled to fit into the rectangle without distortion
  float fill = 1;            // the visible part, 0 to 1
  FillFrom fillFrom = FillFrom::Left;

  void SetSprite(Sprite* to);
  void SetFill(float to);

  // Shows another sprite for a time, such as that of a pressed button. Null: the image's own sprite again.
  void Wear(Sprite* look, Color tint = {});

  Texture* texture() const override;
  void BuildMesh(MeshBuilder& mesh) override;

  FIELDS_WITH(Element, sprite, mode, keepsAspect, fill, fillFrom)

 private:
  Ref<Sprite> worn_;
  Color tint_;

  Sprite* shown() const { return worn_ ? worn_ : sprite; }
};

}  // namespace engine
