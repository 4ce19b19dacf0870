// What is sprayed in one go: a body as it looks before it is painted, with the paint that it already has.
//
// All of its canvas has one sheet. A node below it gets one of its own by its notes in the model, for itself
// and all below, in whatever size it needs, and may say how its shapes lie on that:
//
//   {"imageSize": 256, "uvIndex": "UV1", "ignoreForRendering": false}
#pragma once

#include "game/cars/paint/QvPaintableTexture.h"

class PaintTransformation : public Component {
 public:
  std::vector<Ref<QvPaintableTexture>> paintableTextures;  // one for each surface that has a sheet of its own

  // That of an object of the car's model, which gets one the first time.
  static PaintTransformation& Of(Object& sprayed);

  void SetPaint(const Material& paint);  // what its canvas wears where there is paint
  void ClearTexturesToColor(const Color& color);
  void RenderSphere(const QvPSphereCommand::Params& stroke);
  float FillPercent() const;  // 0 to 1; each surface counts the same
  void ReleaseAll();
};
