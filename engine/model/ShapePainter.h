// Paints shapes in the light of one lamp, in three steps:
//
//   1. Their depths, as seen from the lamp: whatever is behind them is in their shadow.
//   2. Their heights, as seen from below, and blurred: the soft shadow on the ground. Only if one has moved.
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
    Vector3 lamp;  // the direction to it, in the world
    Color background;
    std::vector<const Shape*> shapes;  // that are shown
  };

  // The first two steps. Their result serves all pictures until something moves.
  void PaintShadows(const Sight& sight, const Brushes& brushes);
  bool hasShadows() const { return shadow_.Lives() && ground_.isKept(); }

  void Paint(const Sight& sight, RenderTexture& picture, const Brushes& brushes);

  // Paints with several samples per pixel, but only the given rows, counted from the bottom: a whole picture
  // at once would take longer than a frame.
  void PaintFine(const Sight& sight, int row, int rows, RenderTexture& picture, const Brushes& brushes);

 private:
  DeviceObject shadow_, shadowTarget_;
  RenderTexture ground_{groundTexels, groundTexels}, halfway_{groundTexels, groundTexels};
  std::vector<std::pair<const Model::Mesh*, Matrix4>> onGround_;  // the shapes that ground_ was painted from
  DeviceObject fine_;
  Vector2 fineSize_{0};
  RenderTexture strip_{1, 1, true};                     // a part of a fine picture, before it is copied there
  Texture bare_{Picture{1, 1, {Color32{0, 0, 0, 0}}}};  // for materials without a texture

  static constexpr int groundTexels = 256;

  void PaintLampShadow(const Sight& sight, const Brushes& brushes);
  void PaintGround(const Sight& sight, const Brushes& brushes);
  void PaintDepths(const Sight& sight, const Matrix4& toScreen, const DrawState& state,
                   const Brushes& brushes);
  // Paints what is visible between two heights of the picture, from -1 at the bottom to 1 at the top.
  void PaintSeen(const Sight& sight, Vector2 heights, const Brushes& brushes);
};

}  // namespace engine
