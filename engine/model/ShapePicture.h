// Shows shapes as seen from an eye, in a picture that fills the screen and is drawn in the world like any
// other: in front of some things, behind others, faded and blurred with the rest. The shapes stand on the
// ground around the world's origin, and cast their shadows there. One unit is a metre.
//
// The picture is repainted only when the eye, a shape, a material or the window has changed. Without graphics
// hardware it is coarse during changes. Once nothing moves any more, a fine one is painted over some frames.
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
  Vector2 middle{0};       // the middle of the view, in units from the screen's middle
  int layers = -1;         // a bit for each layer of objects that it sees
  Vector3 lamp{-0.5f, 0.62f, -0.61f};  // the direction to the light, which turns with the eye
  Color background{0, 0, 0, 1};

  SortingLayer sortingLayer;
  int sortingOrder = 0;

  // Screen positions are those of a pointer, from the lower left; z is the distance in front of the eye.
  Vector3 ToScreen(Vector3 world) const { return view().ToScreen(world); }
  Ray RayThrough(Vector2 screen) const;
  std::optional<Hit> Touch(Vector2 screen) const { return FindNearest(RayThrough(screen), layers); }

  View view() const;

  std::optional<Sorting> sorting() const override { return Sorting{sortingLayer, sortingOrder}; }
  Texture* texture() const override { return &picture(); }
  bool HasChanged() const override;
  void BuildMesh(MeshBuilder& mesh) override;
  void PaintTexture(const Brushes& brushes) override;
  void OnDisabled() override;  // frees the memory of its pictures

  FIELDS_WITH(Drawable, eye, fieldOfView, middle, layers, lamp, background, sortingLayer, sortingOrder)

 private:
  mutable RenderTexture fine_{1, 1, true}, coarse_{1, 1, true};
  std::unique_ptr<ShapePainter> painter_;
  std::string seen_;  // what the picture was painted from: Looks()
  double rests_ = 0;  // when the fine picture is painted, if nothing changes until then
  int fineRows_ = 0;  // rows of it that are finished; until all are, the coarse one is shown

  bool isCoarse() const { return fineRows_ < fine_.height(); }
  RenderTexture& picture() const { return isCoarse() ? coarse_ : fine_; }
  std::vector<const Shape*> Shown() const;
  Vector2 Pixels() const;     // of a fine picture
  std::string Looks() const;  // bytes for a comparison
  bool IsDue() const;         // must be painted although nothing has changed
  bool IsPutOff() const;
};

}  // namespace engine
