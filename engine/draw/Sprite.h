// A picture as elements show it: a rectangle of a texture, with borders that don't stretch with the rest.
//
// content/pictures/NAME.json beside the picture states what differs from the defaults, in pixels:
//   { "border": [left, bottom, right, top], "margin": [left, bottom, right, top], "middle": "tile" }
// The file beside a folder, FOLDER.json, states what the folder's pictures have in common.
#pragma once

#include "engine/draw/Texture.h"

namespace engine {

class Sprite : public Asset {
 public:
  struct Edges {
    float left = 0, bottom = 0, right = 0, top = 0;

    bool operator==(const Edges&) const = default;
  };

  Ref<Texture> texture;
  Rect rect;                // in the texture, in pixels from its lower left
  Edges border;             // of the nine slices; all 0 for a plain picture
  Edges margin;             // how far shadow and glow reach beyond the rectangle that shows it
  bool tileMiddle = false;  // sliced: the middle and the edges repeat instead of stretching
  float pixelsPerUnit = 1;  // of the world, if nothing else sets the size

  // nullptr if there is no such picture.
  static std::unique_ptr<Sprite> FromFile(const std::string& name);

  bool isDamaged() const override { return texture && texture->isDamaged(); }

  Sprite() = default;
  explicit Sprite(Texture* texture);  // all of it
  Sprite(Texture* texture, const Rect& rect) : texture(texture), rect(rect) {}

  Vector2 size() const { return {rect.width, rect.height}; }  // in pixels
  Rect bounds() const;                                        // in the world, with its middle at the origin

  // The texture coordinates, 0 to 1, of rect or of a part of it in pixels from its lower left.
  Rect Uv() const { return Uv({0, 0, rect.width, rect.height}); }
  Rect Uv(const Rect& part) const;
};

}  // namespace engine
