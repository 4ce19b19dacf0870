// Shows shapes as an eye sees them, in a picture that fills the screen and lies in the world like any other:
// in front of this, behind that, faded and blurred with the rest. The shapes stand on the ground around the
// world's origin, a unit a metre, and cast their shadows there.
//
// The picture is painted anew only when the eye, a shape, a material or the window has changed. Without
// graphics hardware it is coarse while that goes on; once all rests, a fine one is painted over some frames.
#pragma once

#include "engine/draw/Drawable.h"
#include "engine/model/Rays.h"
#include "engine/model/ShapePainter.h"
#include "engine/scene/Transform.h"

namespace engine {

class ShapePicture : public Drawable {
 public:
  Ref<Transform> eye;      // looks along its z axis
  float fieldOfView = 33;  // degrees, over the middle 1920 units: a taller screen shows more above and below
  Vector2 middle{0};       // where it looks at, in units from the screen's middle
  int layers = -1;         // a bit for each layer of objects that it sees
  Vector3 lamp{-0.5f, 0.62f, -0.61f};  // the way to the light, which turns with the eye
  Color background{0, 0, 0, 1};

  SortingLayer sortingLayer;
  int sortingOrder = 0;

  // Places on the screen are those of a pointer, from its lower left; z is how far ahead of the eye.
  Vector3 ToScreen(Vector3 world) const { return view().ToScreen(world); }
  Ray RayThrough(Vector2 screen) const;
  std::optional<Hit> Touch(Vector2 screen) const { return FindNearest(RayThrough(screen), layers); }

  View view() const;

  std::optional<Sorting> sorting() const override { return Sorting{sortingLayer, sortingOrder}; }
  Texture* texture() const override { return &picture(); }
  bool HasChanged() const override;
  void BuildMesh(MeshBuilder& mesh) override;
  void PaintTexture(const Brushes& brushes) override;
  void OnDisabled() override;  // its pictures' memory is given back

  FIELDS_WITH(Drawable, eye, fieldOfView, middle, layers, lamp, background, sortingLayer, sortingOrder)

 private:
  mutable RenderTexture fine_{1, 1, true}, coarse_{1, 1, true};
  std::unique_ptr<ShapePainter> painter_;
  std::string seen_;  // what the picture was painted from
  double rests_ = 0;  // from then on, if that stays as it is, the fine one is painted
  int fineRows_ = 0;  // of it that are there already: until all are, the coarse one is shown

  bool isCoarse() const { return fineRows_ < fine_.height(); }
  RenderTexture& picture() const { return isCoarse() ? coarse_ : fine_; }
  std::vector<const Shape*> Shown() const;
  Vector2 Pixels() const;     // of a fine picture
  std::string Looks() const;  // a row of bytes to compare
  bool IsDue() const;         // though nothing has changed
  bool IsPutOff() const;
};

}  // namespace engine
