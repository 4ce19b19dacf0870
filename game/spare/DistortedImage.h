// An image with four free corners instead of a rectangle, and with borders along its edges. Call Redraw after
// changing the corners or the inner colour.
#pragma once

#include "engine/ui/Image.h"
#include "game/spare/DistortedImageRenderer.h"

class DistortedImage : public Image {
 public:
  enum class Implementation : int {
    FillMesh,     // tiled borders outside the edges
    CreateMesh2,  // bands of constant width, centred on the edges
  };

  Implementation implementation = Implementation::FillMesh;
  Vector3 tl{0}, tr{0}, bl{0}, br{0};  // in the element's own units
  float outlineWidth = 0;              // of the bands
  Color innerColor{0, 0, 0, 0};        // of the middle
  bool fixControlPointsToRectCorners = false;

  Color tint() const override { return {}; }  // the mesh already contains both colours
  bool HasChanged() const override { return color != built_; }
  void BuildMesh(MeshBuilder& toFill) override;

  void FillMeshDistortCorners(MeshBuilder& toFill) const;
  void CreateMesh2(MeshBuilder& toFill) const;

  // Two more ways to draw the bands into a mesh: without corner pieces, and with bent bands.
  void PopulateMesh5(MeshBuilder& toFill) const;
  void PopulateMesh4(MeshBuilder& toFill) const;

  FIELDS_WITH(Image, implementation, tl, tr, bl, br, outlineWidth, innerColor, fixControlPointsToRectCorners)

 private:
  using Uvs = std::array<Vector2, 4>;

  Color built_;  // the colour with which the mesh was built

  // The sprite's inner lines, as fractions of its own rectangle, but applied to the whole texture.
  struct Lines {
    float left, bottom, right, top;
  };
  Lines InnerLines() const;
  bool CanDraw() const;

  Vertex Point(Vector3 position, Vector2 uv) const;
  void AddBandPart(MeshBuilder& toFill, const std::array<Vector3, 4>& corners, const Uvs& uvs, float shown,
                   bool isVertical) const;

  void CreateMeshCorner2(MeshBuilder& toFill, Vector3 referencePoint, Vector3 direction1, Vector3 direction2,
                         const Uvs& uvs) const;
  void CreateMeshSide2(MeshBuilder& toFill, Vector3 start, Vector3 end, const Uvs& uvs, float size,
                       bool isVertical) const;
  void PopulateMesh5Side(MeshBuilder& toFill, Vector3 start, Vector3 end, const Uvs& uvs, float size,
                         bool isVertical) const;
  void CreateMeshCorner4(MeshBuilder& toFill, Vector3 referencePosition, const Uvs& uvs,
                         Vector3 horizontalDirection, Vector3 verticalDirection) const;
  void CreateMeshSide4(MeshBuilder& toFill, const std::array<Vector3, 4>& corners, const Uvs& uvs,
                       Vector3 tangentStart, Vector3 tangentEnd, float size, bool isVertical) const;
};
