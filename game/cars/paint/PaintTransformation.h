// What is sprayed in one go: a body as it looks before it is painted, with the paint that it already has.
#pragma once

#include "game/cars/paint/QvPaintableTexture.h"

class PaintTransformation : public Component {
 public:
  std::vector<Ref<QvPaintableTexture>> paintableTextures;  // one for each surface that has a sheet of its own

  // That of an object of the car's model. It gets one the first time, whose sheet lies over all of its
  // canvas.
  static PaintTransformation& Of(Object& sprayed);

  void SetPaint(const Material& paint);  // what its canvas wears where there is paint
  void ClearTexturesToColor(const Color& color);
  void RenderSphere(const QvPSphereCommand::Params& stroke);
  float FillPercent() const;  // 0 to 1; each surface counts the same
  void ReleaseAll();
};
