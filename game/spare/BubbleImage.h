// A nine-slice image with a bulging outline: each outer edge is a curve, and each corner can be enlarged.
//
// Corners are numbered counterclockwise from the lower left. Edge k leads from corner k to the next.
#pragma once

#include "engine/ui/Image.h"
#include "game/Engine.h"

class BubbleImage : public Image {
 public:
  struct VertexSettings {
    // Along the edge (y, from this corner) and across it (x), in lengths of the edge.
    Vector2 controlPoint1{0, 0.25f};  // of the edge that ends here
    Vector2 controlPoint2{0, 0.25f};  // of the edge that starts here
    float maxScale = 1;               // enlargement of the corner, away from the inner corner
    Curve scaleCurve;                 // may be absent

    static Vector2 ToLocalControlPoint(Vector2 fromVertex, Vector2 toVertex, Vector2 controlPoint);

    FIELDS(controlPoint1, controlPoint2, maxScale, scaleCurve)
  };

  struct VertexProperties {
    Vector2 vertexInner{0}, vertexOuter{0};
    Vector2 uvOuter{0}, uvInner{0};
    float prevT = 0, nextT = 0;  // the border's share of the previous and the next edge
    const VertexSettings* settings = nullptr;
  };
  using VertexPropertiesList = std::array<VertexProperties, 4>;

  VertexSettings bottomLeft, bottomRight, topRight, topLeft;
  int iterations = 20;        // quads along each edge
  int sideSubdivisions = 20;  // of each half of a corner

  VertexPropertiesList GetVertexPropertiesList() const;
  void BuildMesh(MeshBuilder& toFill) override;

  FIELDS_WITH(Image, bottomLeft, bottomRight, topRight, topLeft, iterations, sideSubdivisions)
};
