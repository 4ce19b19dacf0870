// A nine-slice sprite with four free corners. Its middle fills the space between them, its borders are tiled
// along the outside of the edges, and its corners fill the gaps between the borders. With a dashed border, it
// draws a dashed line around any shape with four corners.
//
// A pixel of the sprite is one unit. The borders are outside if the corners are in counterclockwise order:
// bl, br, tr, tl.
#pragma once

#include "engine/draw/MeshBuilder.h"
#include "engine/draw/Sprite.h"
#include "game/Engine.h"

struct DistortedImageRenderer {
  // One edge with its border strip.
  struct VertexProperties {
    Vector3 vertexInner{0}, nextVertexInner{0};     // where it starts and ends
    Vector3 directionToNext{0}, orthoDirection{0};  // along it, and outward
    float borderWidth = 0;                          // of the strip
    float borderLength = 0;                         // of one tile
    Vector2 uv00{0}, uv10{0}, uv11{0}, uv01{0};     // inner start, inner end, outer end, outer start
    Vector2 borderUv00{0}, borderUv10{0}, borderUv11{0}, borderUv01{0};  // the same, of a tile

    void Init(Vector3 currentPos, Vector3 nextPos, float width, float length);
    void InitOuterUV(Vector2 inStart, Vector2 inEnd, Vector2 outStart, Vector2 outEnd);
    void InitBorderUV(Vector2 inStart, Vector2 inEnd, Vector2 outStart, Vector2 outEnd);

    Vector3 GetVertexBorder(float x, float y) const;    // x along the edge, y outwards; both 0 to 1
    Vector2 GetVertexBorderUV(float x, float y) const;  // the same in a tile, without limits
  };

  Color color{0, 0, 0, 0};  // of strips and corners
  Ref<Sprite> sprite;
  Vector3 tl{0}, tr{0}, bl{0}, br{0};
  Color innerColor{0, 0, 0, 0};

  void FillMeshDistortCorners(MeshBuilder& toFill) const;
  void PopulateMesh(MeshBuilder& toFill) const { FillMeshDistortCorners(toFill); }

  static Rect GetUVs(const Sprite& sprite) { return sprite.Uv(); }

  FIELDS(color, sprite, tl, tr, bl, br, innerColor)
};
