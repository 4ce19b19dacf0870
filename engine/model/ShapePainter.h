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

  // With so many samples a pixel.
  void Paint(const Sight& sight, int samples, RenderTexture& picture, const Brushes& brushes);

 private:
  DeviceObject shadow_, shadowTarget_;
  RenderTexture ground_{groundTexels, groundTexels}, halfway_{groundTexels, groundTexels};
  std::vector<std::pair<const Model::Mesh*, Matrix4>> onGround_;  // what it was painted from
  DeviceObject fine_;
  Vector2 fineSize_{0};
  Texture bare_{Picture{1, 1, {Color32{0, 0, 0, 0}}}};  // for what has no texture

  static constexpr int groundTexels = 256;

  void PaintShadow(const Sight& sight, const Matrix4& toShadow, const Brushes& brushes);
  void PaintGround(const Sight& sight, const Brushes& brushes);
  void PaintDepths(const Sight& sight, const Matrix4& toScreen, const DrawState& state,
                   const Brushes& brushes);
  void PaintSeen(const Sight& sight, const Matrix4& toShadow, const Brushes& brushes);
};

}  // namespace engine
