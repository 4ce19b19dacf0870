#include "game/cars/paint/QvPaintableTexture.h"

#include "engine/base/Content.h"
#include "engine/base/Static.h"
#include "engine/base/Text.h"
#include "engine/model/DrawNow.h"
#include "engine/scene/Object.h"

namespace {

constexpr uint8_t isSurface = 128, isPainted = 9;  // at least so much green, and so much red

// A shader with its parameters. Set all of them before each use.
struct Command : Material {
  explicit Command(const char* name, Blend over = Blend::None) {
    shader = Concat("QvPaintableTexture/", name);
    blend = over;
    const std::string file = Concat("shaders/", shader);
    if (Content::PathOf(file + ".frag").empty() && Content::PathOf(file + ".glsl").empty())
      throw std::runtime_error(Concat("Failed to find shader called: ", shader));
  }
};

struct Commands {
  Command sphere{"Sphere", Blend::Alpha}, markIslands{"MarkIslands"}, findEdges{"FindEdges"},
      fixEdges{"FixIslandEdges"}, count{"Count"};
};

Static<std::unique_ptr<Commands>> commands;

Commands& All() {
  if (!*commands) *commands = std::make_unique<Commands>();
  return **commands;
}

}  // namespace

std::vector<QvPaintableMesh> QvPaintableMesh::AllOf(Shape& shape) {
  std::vector<QvPaintableMesh> found;
  for (size_t part = 0; part < shape.Parts(); ++part) {
    if (shape.LookOf(part).name == "canvas") found.push_back({&shape, part});
  }
  return found;
}

std::vector<QvPaintableMesh> QvPaintableMesh::AllBelow(const Object& object) {
  std::vector<QvPaintableMesh> found;
  for (Shape* shape : object.GetAllBelow<Shape>())
    std::ranges::copy(AllOf(*shape), std::back_inserter(found));
  return found;
}

// The sheets.

QvPaintableTexture::Sheets& QvPaintableTexture::sheets() {
  if (!sheets_) {
    const auto sheet = [](int size) { return RenderTexture(size, size); };
    sheets_.reset(new Sheets{sheet(imageSize), sheet(imageSize), sheet(imageSize), sheet(countImageSize)});
  }
  return *sheets_;
}

void QvPaintableTexture::ClearToColor(const Color& color) {
  sheets().paint.Clear(color);
  CreateIslandMap();
  isShown_ = false;
  FixIslandEdges();
}

void QvPaintableTexture::CreateIslandMap() {
  RenderTexture& marks = sheets().shown;  // it isn't shown yet, so it can hold the marks
  Material& mark = All().markIslands;
  mark.SetColor("_Color", {1, 0, 0, 1});
  marks.Clear({0, 0, 0, 0});
  Spread(marks, mark);
  Material& findEdges = All().findEdges;
  findEdges.SetTexture("_IlsandMap", &marks);
  CoverNow(sheets().islands, findEdges);
}

void QvPaintableTexture::FixIslandEdges() {
  if (isShown_) return;
  Material& fixEdges = All().fixEdges;
  fixEdges.SetTexture("_MainTex", &sheets().paint);
  fixEdges.SetTexture("_IlsandMap", &sheets().islands);
  CoverNow(sheets().shown, fixEdges);
  isShown_ = true;
}

void QvPaintableTexture::OnLateFrame() {
  if (sheets_) FixIslandEdges();
}

void QvPaintableTexture::ReleaseRenderTexture() {
  sheets_ = nullptr;
}

void QvPaintableTexture::ApplyRenderTextureToMaterials() {
  for (const QvPaintableMesh& mesh : meshes) {
    mesh.material().SetTexture("_LayerLerp", &sheets().shown);
    mesh.material().SetFloat("_LayerLerpSlider", 1);
  }
}

void QvPaintableTexture::RemoveRenderTextureFromMaterials() {
  for (const QvPaintableMesh& mesh : meshes) mesh.material().SetTexture("_LayerLerp", nullptr);
}

void QvPaintableTexture::Spread(RenderTexture& over, const Material& material) const {
  for (const QvPaintableMesh& mesh : meshes) {
    if (!mesh.ignoreForRendering) SpreadNow(over, *mesh.shape, mesh.part, material);
  }
}

// Painting.

void QvPaintableTexture::RenderSphere(const QvPSphereCommand::Params& stroke) {
  if (!sheets().paint.isKept()) ClearToColor({0, 0, 0, 1});  // the device was lost, and the paint with it
  Material& sphere = All().sphere;
  sphere.SetVector("_Position", Vector4(stroke.worldPosition, 0));
  sphere.SetFloat("_BrushSize", stroke.brushSize);
  sphere.SetFloat("_BrushHardness", stroke.brushHardness);
  sphere.SetColor("_Color", stroke.brushColor);
  Spread(sheets().paint, sphere);
  isShown_ = false;
}

float QvPaintableTexture::PaintInPercentage() {
  FixIslandEdges();
  Material& counting = All().count;
  counting.SetTexture("_Texture", &sheets().shown);
  sheets().count.Clear({0, 0, 0, 1});
  Spread(sheets().count, counting);
  int total = 0, painted = 0;
  for (const Color32& texel : sheets().count.Read().pixels) {
    if (texel.g < isSurface) continue;
    ++total;
    if (texel.r >= isPainted) ++painted;
  }
  return total ? static_cast<float>(painted) / static_cast<float>(total) : 0;
}
