// Shows a sprite in its rectangle. Borders keep their size, shadow and glow reach beyond the rectangle as far
// as the sprite says. Without a sprite it is a plain rectangle.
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
};  // round: from 12 o'clock

class Image : public Element {
 public:
  // As authored. Once it is shown, change them through what follows.
  Ref<Sprite> sprite;
  ImageMode mode = ImageMode::Sliced;
  bool keepsAspect = false;  // it is as large as fits into the rectangle undistorted
  float fill = 1;            // how much of it is there, 0 to 1
  FillFrom fillFrom = FillFrom::Left;

  void SetSprite(Sprite* to);
  void SetFill(float to);

  // Another look for the time being, over its own: a button's while it is pressed. None: its own sprite.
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
