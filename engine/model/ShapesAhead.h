// Makes the driver prepare everything that painting shapes needs, long before the first ShapePicture. A
// driver does so at the first use, for each kind of picture. This takes a tenth of a second in all, and half
// a second when the game runs for the first time. So place this component where hardly anything moves yet.
//
// It shows nothing, and does nothing after its first frames.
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
  Model sample_;  // an opaque triangle and a transparent one
  std::unique_ptr<ShapePainter> painter_ = std::make_unique<ShapePainter>();  // until it is done
  RenderTexture coarse_{9, 9, true}, fine_{9, 9, true};  // no powers of two: drivers treat these differently
  int frames_ = 0;
};

}  // namespace engine
