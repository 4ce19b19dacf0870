#include "game/spare/DistortedImageRenderer.h"

#include <array>

namespace {

using Edge = DistortedImageRenderer::VertexProperties;

Vertex Corner(Vector3 position, Color32 color, Vector2 uv) {
  Vertex vertex;
  vertex.position = position;
  vertex.color = color;
  vertex.uv[0] = uv;
  return vertex;
}

void AddTiles(MeshBuilder& mesh, const Edge& edge, Color32 color) {
  float length = glm::distance(edge.vertexInner, edge.nextVertexInner);
  if (length <= 0) return;
  float tile = edge.borderLength > 0 ? edge.borderLength : length;  // no middle part: one stretched tile
  float from = 0;
  for (float left = length; left > 0; left -= tile) {
    float step = std::min(tile, left);
    float a = from / length, b = Clamp01((from + step) / length), shown = step / tile;
    mesh.AddQuad({Corner(edge.GetVertexBorder(a, 0), color, edge.borderUv00),
                  Corner(edge.GetVertexBorder(b, 0), color, edge.GetVertexBorderUV(shown, 0)),
                  Corner(edge.GetVertexBorder(b, 1), color, edge.GetVertexBorderUV(shown, 1)),
                  Corner(edge.GetVertexBorder(a, 1), color, edge.borderUv01)});
    from += step;
  }
}

// The point where the outer lines of two neighbouring strips meet.
Vector3 Mitre(const Edge& arriving, const Edge& leaving) {
  float reach = glm::dot(arriving.directionToNext, leaving.orthoDirection) * leaving.borderWidth;
  Vector3 past = arriving.GetVertexBorder(1, 1) + arriving.directionToNext * reach;
  float away = glm::dot(arriving.orthoDirection, -leaving.directionToNext);
  if (std::abs(away) < 1e-4f) return past;  // the edges are collinear
  float gap = glm::distance(leaving.GetVertexBorder(0, 1), past);
  float slide = std::sqrt(std::max(gap * gap / (away * away) - gap * gap, 0.0f));
  bool forward = glm::dot(arriving.directionToNext, -leaving.directionToNext) >= 0;
  return past + arriving.directionToNext * (forward ? slide : -slide);
}

}  // namespace

void Edge::Init(Vector3 currentPos, Vector3 nextPos, float width, float length) {
  vertexInner = currentPos;
  nextVertexInner = nextPos;
  borderWidth = width;
  borderLength = length;
  directionToNext = currentPos == nextPos ? Vector3(0) : glm::normalize(nextPos - currentPos);
  orthoDirection = {directionToNext.y, -directionToNext.x, 0};
}

void Edge::InitOuterUV(Vector2 inStart, Vector2 inEnd, Vector2 outStart, Vector2 outEnd) {
  uv00 = inStart;
  uv10 = inEnd;
  uv01 = outStart;
  uv11 = outEnd;
}

void Edge::InitBorderUV(Vector2 inStart, Vector2 inEnd, Vector2 outStart, Vector2 outEnd) {
  borderUv00 = inStart;
  borderUv10 = inEnd;
  borderUv01 = outStart;
  borderUv11 = outEnd;
}

Vector3 Edge::GetVertexBorder(float x, float y) const {
  return Lerp(vertexInner, nextVertexInner, x) + Lerp(Vector3(0), orthoDirection * borderWidth, y);
}

Vector2 Edge::GetVertexBorderUV(float x, float y) const {
  return borderUv00 + (borderUv10 - borderUv00) * x + (borderUv01 - borderUv00) * y;
}

void DistortedImageRenderer::FillMeshDistortCorners(MeshBuilder& toFill) const {
  toFill.Clear();
  if (!sprite || sprite->rect.width <= 0 || sprite->rect.height <= 0) return;

  const Sprite::Edges& border = sprite->border;
  Vector2 size = sprite->size();
  Rect outer = GetUVs(*sprite);
  Rect inner = sprite->Uv(
      {border.left, border.bottom, size.x - border.left - border.right, size.y - border.bottom - border.top});
  Vector2 o0 = outer.Min(), o1 = outer.Max(), i0 = inner.Min(), i1 = inner.Max();
  float across = size.x - border.left - border.right, up = size.y - border.bottom - border.top;

  std::array<Edge, 4> edges;  // bottom, right, top, left
  edges[0].Init(bl, br, border.bottom, across);
  edges[0].InitOuterUV(i0, {i1.x, i0.y}, o0, {o1.x, o0.y});
  edges[0].InitBorderUV(i0, {i1.x, i0.y}, {i0.x, o0.y}, {i1.x, o0.y});
  edges[1].Init(br, tr, border.right, up);
  edges[1].InitOuterUV({i1.x, i0.y}, i1, {o1.x, o0.y}, o1);
  edges[1].InitBorderUV({i1.x, i0.y}, i1, {o1.x, i0.y}, {o1.x, i1.y});
  edges[2].Init(tr, tl, border.top, across);
  edges[2].InitOuterUV(i1, {i0.x, i1.y}, o1, {o0.x, o1.y});
  edges[2].InitBorderUV(i1, {i0.x, i1.y}, {i1.x, o1.y}, {i0.x, o1.y});
  edges[3].Init(tl, bl, border.left, up);
  edges[3].InitOuterUV({i0.x, i1.y}, i0, {o0.x, o1.y}, o0);
  edges[3].InitBorderUV({i0.x, i1.y}, i0, {o0.x, i1.y}, {o0.x, i0.y});

  for (const Edge& edge : edges) AddTiles(toFill, edge, color);
  for (size_t k = 1; k <= 4; ++k) {
    const Edge &arriving = edges[k - 1], &leaving = edges[k % 4];
    toFill.AddQuad({Corner(arriving.GetVertexBorder(1, 0), color, arriving.borderUv10),
                    Corner(arriving.GetVertexBorder(1, 1), color, arriving.borderUv11),
                    Corner(Mitre(arriving, leaving), color, arriving.uv11),
                    Corner(leaving.GetVertexBorder(0, 1), color, leaving.borderUv01)});
  }
  std::array<Vertex, 4> middle;
  for (size_t k = 0; k < 4; ++k) middle[k] = Corner(edges[k].vertexInner, innerColor, edges[k].borderUv00);
  toFill.AddQuad(middle);
}
