// Paints shapes in the light of one lamp, in three steps:
//
//   1. How deep they reach, seen from the lamp: what lies behind is in their shadow.
//   2. How low they hang, seen from below and blurred: the soft dark on the ground. Only when one has moved.
//   3. What the eye sees: solid parts from near to far, then see-through ones from far to near.
#pragma once

#include "engine/draw/Brushes.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/View.h"
#include "engine/model/Shape.h"

namespace engine {

class ShapePainter {
 public:
  struct Sight {
    View view;
    Vector3 lamp;  // the way to it, in the world
    Color background;
    std::vector<const Shape*> shapes;  // that are shown
  };

  // The first two steps, for all pictures until something moves.
  void PaintShadows(const Sight& sight, const Brushes& brushes);
  bool hasShadows() const { return shadow_.Lives() && ground_.isKept(); }

  void Paint(const Sight& sight, RenderTexture& picture, const Brushes& brushes);

  // With several samples a pixel, and only so many rows, from that one up: all of it at once would make a
  // frame wait.
  void PaintFine(const Sight& sight, int row, int rows, RenderTexture& picture, const Brushes& brushes);

 private:
  DeviceObject shadow_, shadowTarget_;
  RenderTexture ground_{groundTexels, groundTexels}, halfway_{groundTexels, groundTexels};
  std::vector<std::pair<const Model::Mesh*, Matrix4>> onGround_;  // what it was painted from
  DeviceObject fine_;
  Vector2 fineSize_{0};
  RenderTexture strip_{1, 1, true};                     // a part of a fine picture, on its way there
  Texture bare_{Picture{1, 1, {Color32{0, 0, 0, 0}}}};  // for what has no texture

  static constexpr int groundTexels = 256;

  void PaintLampShadow(const Sight& sight, const Brushes& brushes);
  void PaintGround(const Sight& sight, const Brushes& brushes);
  void PaintDepths(const Sight& sight, const Matrix4& toScreen, const DrawState& state,
                   const Brushes& brushes);
  // What lies between those heights, from -1 at the bottom to 1 at the top.
  void PaintSeen(const Sight& sight, Vector2 heights, const Brushes& brushes);
};

}  // namespace engine
