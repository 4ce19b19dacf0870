// Shows figures as seen from its own eye, in a picture that is drawn in the world like any other. The picture
// is only as large as the rectangle around them, and is repainted only when a figure or the eye has moved.
//
// The eye's view fits onto "area", in this object's units, and continues beyond it. So figures can stand in a
// room that is a flat picture, if the eye is where that picture was taken from.
#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/View.h"
#include "engine/model/Figure.h"
#include "engine/scene/Transform.h"

namespace engine {

class ModelPicture : public Drawable {
 public:
  // A solid object in that flat picture. Where it is nearer to the eye than the figures, its pictures hide
  // them.
  struct Occluder {
    struct Layer {
      Ref<Sprite> sprite;
      Rect place;  // in this object's units
    };

    Model::Mesh shape;  // in the world
    std::vector<Layer> layers;
  };

  Ref<Transform> eye;      // looks along its z axis
  float fieldOfView = 30;  // degrees, from the area's bottom to its top
  float nearest = 1, farthest = 100;
  Rect area{-540, -960, 1080, 1920};
  Vector3 lamp{-0.5f, 0.62f, -0.61f};  // the direction to the light, with a length of 1
  float rate = 0;                      // pictures per second; 0: one in each frame
  std::vector<Ref<Figure>> figures;    // in the order in which they are drawn
  std::vector<Occluder> occluders;     // 255 at most; call Redraw() after a change

  SortingLayer sortingLayer;
  int sortingOrder = 0;

  // Where a place in the world is seen in the picture, in this object's units.
  Vector2 ToPicture(Vector3 world) const;

  std::optional<Sorting> sorting() const override { return Sorting{sortingLayer, sortingOrder}; }
  Texture* texture() const override { return &picture_; }
  bool HasChanged() const override;
  void BuildMesh(MeshBuilder& mesh) override;
  void PaintTexture(const Brushes& brushes) override;

  FIELDS_WITH(Drawable, eye, fieldOfView, nearest, farthest, lamp, rate, figures, sortingLayer, sortingOrder)

 private:
  mutable RenderTexture picture_{1, 1};
  std::vector<uint32_t> seen_;  // the versions from which the picture was painted
  float scale_ = 0;             // pixels of the window per unit, at that time
  std::optional<Rect> part_;    // the part of the view that the picture covers; absent: nothing is visible
  struct Piece {                // a part of a figure that one bone moves
    Rect area;                  // in this object's units
    float farthest;             // from the eye to its back
  };
  std::vector<Piece> pieces_;
  std::vector<Vector3> corners_;  // around the pieces, when they were painted

  float Scale() const;
  std::vector<uint32_t> Looks() const;
  View Over(const Rect& part) const;  // the eye's view of this part
  std::vector<Vector3> Corners() const;
  bool HasMovedVisibly() const;
  std::optional<Rect> Around();
  Rect MakeRoom(const Rect& around);
  std::optional<Rect> Hidden(const Solid& shape, const View& view) const;
  void Paint(const Figure& figure, const View& view, const Brushes& brushes) const;
  void Hide(const Occluder& occluder, int number, const View& view, const Brushes& brushes) const;
};

}  // namespace engine
