// Paint on shapes, as a small sheet that lies over all their canvas: red where there is paint. A stroke is a
// ball in the world, and whatever canvas lies in it is painted, so it runs over the seams between shapes.
//
//   ClearToColor -> RenderSphere, again and again -> PaintInPercentage -> ReleaseRenderTexture
//
// Shapes with a common sheet must not share places in it, or one stroke would paint two of them.
#pragma once

#include "engine/draw/RenderTexture.h"
#include "engine/model/Shape.h"
#include "game/Engine.h"

// A part of a shape that can be painted.
struct QvPaintableMesh {
  Ref<Shape> shape;
  size_t part = 0;
  bool ignoreForRendering = false;  // it shows the paint of the others, and takes none

  Material& material() const { return shape->OwnMaterial(part); }

  static std::vector<QvPaintableMesh> AllOf(Shape& shape);  // by the name of their material
  static std::vector<QvPaintableMesh> AllBelow(const Object& object);
};

struct QvPSphereCommand {
  struct Params {
    Vector3 worldPosition{0};
    Color brushColor;
    float brushSize = 0;      // around that
    float brushHardness = 0;  // the share of it that gets all of the paint; outside that it grows thinner
  };
};

class QvPaintableTexture : public Component {
 public:
  int imageSize = 128;      // in both directions
  int countImageSize = 64;  // of what is read back, each time that somebody asks for the share
  std::vector<QvPaintableMesh> meshes;

  void ClearToColor(const Color& color);
  void ApplyRenderTextureToMaterials();
  void RemoveRenderTextureFromMaterials();
  void ReleaseRenderTexture();  // and all that belongs to it

  void RenderSphere(const QvPSphereCommand::Params& stroke);
  float PaintInPercentage();  // of what can be painted: 0 to 1

  void OnLateFrame() override;  // what was sprayed is seen, however many strokes that were

  FIELDS(imageSize, countImageSize)

 private:
  struct Sheets {
    RenderTexture paint;
    RenderTexture islands;  // red where a shape has its place
    RenderTexture shown;    // the paint, run over the edges of the islands
    RenderTexture count;
  };
  std::unique_ptr<Sheets> sheets_;
  bool isShown_ = false;  // all of the paint

  Sheets& sheets();
  void CreateIslandMap();
  void FixIslandEdges();
  void Spread(RenderTexture& over, const Material& material) const;
};
