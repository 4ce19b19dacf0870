// Paint on shapes. It is kept in a small texture, the sheet, which covers all surfaces that can be painted,
// and is red where there is paint. A stroke is a ball in the world: every surface inside it is painted, so a
// stroke continues across the seams between shapes.
//
//   ClearToColor -> RenderSphere, again and again -> PaintInPercentage -> ReleaseRenderTexture
//
// Shapes with a common sheet must not overlap on it, or one stroke would paint two of them.
#pragma once

#include "engine/draw/RenderTexture.h"
#include "engine/model/Shape.h"
#include "game/Engine.h"

// A part of a shape that can be painted.
struct QvPaintableMesh {
  Ref<Shape> shape;
  size_t part = 0;
  bool ignoreForRendering = false;  // it shows the paint of the others, but takes none

  Material& material() const { return shape->OwnMaterial(part); }

  static std::vector<QvPaintableMesh> AllOf(Shape& shape);  // found by the name of their material
  static std::vector<QvPaintableMesh> AllBelow(const Object& object);
};

struct QvPSphereCommand {
  struct Params {
    Vector3 worldPosition{0};
    Color brushColor;
    float brushSize = 0;      // radius
    float brushHardness = 0;  // the share of the radius with full paint; outside that it grows thinner
  };
};

class QvPaintableTexture : public Component {
 public:
  int imageSize = 128;      // in both directions
  int countImageSize = 64;  // of the copy that is read back to measure the share
  std::vector<QvPaintableMesh> meshes;

  void ClearToColor(const Color& color);
  void ApplyRenderTextureToMaterials();
  void RemoveRenderTextureFromMaterials();
  void ReleaseRenderTexture();  // frees all sheets

  void RenderSphere(const QvPSphereCommand::Params& stroke);
  float PaintInPercentage();  // of what can be painted: 0 to 1

  void OnLateFrame() override;  // shows the new paint once a frame, however many strokes there were

  FIELDS(imageSize, countImageSize)

 private:
  struct Sheets {
    RenderTexture paint;
    RenderTexture islands;  // red where the shapes are laid out
    RenderTexture shown;    // the paint, spread beyond the edges of the islands
    RenderTexture count;
  };
  std::unique_ptr<Sheets> sheets_;
  bool isShown_ = false;  // whether `shown` has all of the paint

  Sheets& sheets();
  void CreateIslandMap();
  void FixIslandEdges();
  void Spread(RenderTexture& over, const Material& material) const;
};
