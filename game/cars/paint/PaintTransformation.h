// The unpainted body that the player sprays, and the paint that is on it so far.
//
// All its surfaces that can be painted share one sheet (QvPaintableTexture.h). Notes in the model can give a
// node below it a sheet of its own, in any size, for that node and everything below. They can also say how
// the shapes are laid out on the sheet:
//
//   {"imageSize": 256, "uvIndex": "UV1", "ignoreForRendering": false}
#pragma once

#include "game/cars/paint/QvPaintableTexture.h"

class PaintTransformation : public Component {
 public:
  std::vector<Ref<QvPaintableTexture>> paintableTextures;  // one for each surface that has a sheet of its own

  // Returns the component of an object of the car's model, and adds it the first time.
  static PaintTransformation& Of(Object& sprayed);

  void SetPaint(const Material& paint);  // the look of the paint
  void ClearTexturesToColor(const Color& color);
  void RenderSphere(const QvPSphereCommand::Params& stroke);
  float FillPercent() const;  // 0 to 1; each surface counts the same
  void ReleaseAll();
};
