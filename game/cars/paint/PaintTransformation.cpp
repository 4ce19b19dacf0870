#include "game/cars/paint/PaintTransformation.h"

#include "engine/model/ModelObjects.h"

namespace {

constexpr int sizeOfSheet = 512;  // texels

enum class UVIndex : int { UV0, UV1 };  // which of a shape's texture coordinates

// The notes in the model on a node that is sprayed. They also apply to everything below it.
struct Canvas {
  int imageSize = 0;  // of its own sheet, in texels; 0: it uses the sheet above
  UVIndex uvIndex = UVIndex::UV0;
  bool ignoreForRendering = false;

  FIELDS(imageSize, uvIndex, ignoreForRendering)
};

void AddSheets(Object& object, Canvas canvas, QvPaintableTexture* sheet, PaintTransformation& paint) {
  canvas.imageSize = sheet ? 0 : sizeOfSheet;
  if (const auto* notes = object.Get<Notes>()) notes->LayOver(canvas);
  if (canvas.imageSize > 0) {
    sheet = object.Add<QvPaintableTexture>();
    sheet->imageSize = canvas.imageSize;
    paint.paintableTextures.push_back(sheet);
  }
  if (auto* shape = object.Get<Shape>()) {
    shape->uvIndex = static_cast<int>(canvas.uvIndex);
    for (QvPaintableMesh& mesh : QvPaintableMesh::AllOf(*shape)) {
      mesh.ignoreForRendering = canvas.ignoreForRendering;
      sheet->meshes.push_back(mesh);
    }
  }
  for (Object* child : object.children()) AddSheets(*child, canvas, sheet, paint);
}

}  // namespace

PaintTransformation& PaintTransformation::Of(Object& sprayed) {
  if (auto* made = sprayed.Get<PaintTransformation>()) return *made;
  auto& made = *sprayed.Add<PaintTransformation>();
  AddSheets(sprayed, {}, nullptr, made);
  std::erase_if(made.paintableTextures, [](const auto& sheet) { return sheet->meshes.empty(); });
  return made;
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
