// Has the driver prepare what shapes are painted with, long before the first ShapePicture. It does so at the
// first use, for each kind of picture that is painted: a tenth of a second in all, and half of one on the
// program's first day. So this belongs where hardly anything moves yet.
//
// It shows nothing, and rests after its first frames.
#pragma once

#include "engine/draw/Drawable.h"
#include "engine/model/ShapePainter.h"

namespace engine {

class ShapesAhead : public Drawable {
 public:
  void OnCreated() override;

  bool HasChanged() const override { return painter_ && Device::Current(); }
  void BuildMesh(MeshBuilder&) override {}
  void PaintTexture(const Brushes& brushes) override;

 private:
  Model sample_;  // a triangle, and one to see through
  std::unique_ptr<ShapePainter> painter_ = std::make_unique<ShapePainter>();  // until it is done
  RenderTexture coarse_{9, 9, true}, fine_{9, 9, true};  // no powers of two: a driver tells them apart
  int frames_ = 0;
};

}  // namespace engine
