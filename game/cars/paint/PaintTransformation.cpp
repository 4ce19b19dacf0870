#include "game/cars/paint/PaintTransformation.h"

#include "engine/scene/Object.h"

namespace {

constexpr int sizeOfSheet = 512;  // texels

}  // namespace

PaintTransformation& PaintTransformation::Of(Object& sprayed) {
  if (auto* made = sprayed.Get<PaintTransformation>()) return *made;
  auto* sheet = sprayed.Add<QvPaintableTexture>();
  sheet->imageSize = sizeOfSheet;
  sheet->meshes = QvPaintableMesh::AllBelow(sprayed);
  auto* made = sprayed.Add<PaintTransformation>();
  made->paintableTextures = {sheet};
  return *made;
}

void PaintTransformation::SetPaint(const Material& paint) {
  for (QvPaintableTexture* texture : paintableTextures) {
    for (const QvPaintableMesh& mesh : texture->meshes) {
      Material& worn = mesh.material();
      worn.SetColor("coatShade", paint.GetColor("shade"));
      worn.SetColor("coatBody", paint.color);
      worn.SetColor("coatLight", paint.GetColor("light"));
      worn.SetVector("coatFinish", {paint.GetFloat("shine"), paint.GetFloat("soft"), paint.GetFloat("mirror"),
                                    paint.GetFloat("velvet")});
    }
  }
}

void PaintTransformation::ClearTexturesToColor(const Color& color) {
  for (QvPaintableTexture* texture : paintableTextures) {
    texture->ClearToColor(color);
    texture->ApplyRenderTextureToMaterials();
  }
}

void PaintTransformation::RenderSphere(const QvPSphereCommand::Params& stroke) {
  for (QvPaintableTexture* texture : paintableTextures) texture->RenderSphere(stroke);
}

float PaintTransformation::FillPercent() const {
  if (paintableTextures.empty()) return 1;
  float sum = 0;
  for (QvPaintableTexture* texture : paintableTextures) sum += texture->PaintInPercentage();
  return sum / static_cast<float>(paintableTextures.size());
}

void PaintTransformation::ReleaseAll() {
  for (QvPaintableTexture* texture : paintableTextures) {
    texture->RemoveRenderTextureFromMaterials();
    texture->ReleaseRenderTexture();
  }
}
