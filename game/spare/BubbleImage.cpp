#include "game/spare/BubbleImage.h"

#include "game/spare/QvMath.h"

namespace {

using Properties = BubbleImage::VertexProperties;
using Settings = BubbleImage::VertexSettings;

Vector2 OnEdge(const Properties& from, const Properties& to, float t) {
  Vector2 a = from.vertexOuter, b = to.vertexOuter;
  return QvMath::CubicBezier(a, Settings::ToLocalControlPoint(a, b, from.settings->controlPoint2),
                             Settings::ToLocalControlPoint(b, a, to.settings->controlPoint1), b, t);
}

// Adds a fan around the inner corner, from the middle of the outer corner to the ends of the borders. The
// texture runs along x on one half and along y on the other, alternating from corner to corner.
void AddFan(MeshBuilder& mesh, const BubbleImage::VertexPropertiesList& corners, size_t k, int steps) {
  const Properties &corner = corners[k], &next = corners[(k + 1) % 4], &previous = corners[(k + 3) % 4];
  int middle = mesh.VertexCount();
  mesh.AddVertex(Vector3(corner.vertexInner, 0), {}, corner.uvInner);

  auto add = [&](bool leaving) {
    bool alongX = leaving == (k % 2 == 0);
    for (int i = 0; i <= steps; ++i) {
      float s = steps ? static_cast<float>(i) / static_cast<float>(steps) : 0;
      Vector2 edge =
          leaving ? OnEdge(corner, next, corner.nextT * s) : OnEdge(previous, corner, 1 - corner.prevT * s);
      float scale = Lerp(corner.settings->maxScale, 1.0f, corner.settings->scaleCurve.Evaluate(s));
      Vector2 uv = corner.uvOuter;
      alongX ? uv.x = Lerp(corner.uvOuter.x, corner.uvInner.x, s)
             : uv.y = Lerp(corner.uvOuter.y, corner.uvInner.y, s);
      mesh.AddVertex(Vector3(corner.vertexInner + (edge - corner.vertexInner) * scale, 0), {}, uv);
      if (i > 0) mesh.AddTriangle(middle, mesh.VertexCount() - 2, mesh.VertexCount() - 1);
    }
  };
  add(true);
  add(false);
}

Vertex Point(Vector2 position, Vector2 uv) {
  Vertex vertex;
  vertex.position = Vector3(position, 0);
  vertex.uv[0] = uv;
  return vertex;
}

// Adds the strip between the inner rectangle and the curved edge.
void AddStrip(MeshBuilder& mesh, const Properties& a, const Properties& b, bool horizontal, int count) {
  for (int j = 0; j < count; ++j) {
    float f0 = static_cast<float>(j) / static_cast<float>(count),
          f1 = static_cast<float>(j + 1) / static_cast<float>(count);
    Vector2 uv0 = Lerp(a.uvInner, b.uvInner, f0), uv1 = Lerp(a.uvInner, b.uvInner, f1);
    Vector2 out0 = horizontal ? Vector2(uv0.x, a.uvOuter.y) : Vector2(a.uvOuter.x, uv0.y);
    Vector2 out1 = horizontal ? Vector2(uv1.x, b.uvOuter.y) : Vector2(b.uvOuter.x, uv1.y);
    mesh.AddQuad({Point(Lerp(a.vertexInner, b.vertexInner, f0), uv0),
                  Point(OnEdge(a, b, Lerp(a.nextT, 1 - b.prevT, f0)), out0),
                  Point(OnEdge(a, b, Lerp(a.nextT, 1 - b.prevT, f1)), out1),
                  Point(Lerp(a.vertexInner, b.vertexInner, f1), uv1)});
  }
}

}  // namespace

Vector2 Settings::ToLocalControlPoint(Vector2 fromVertex, Vector2 toVertex, Vector2 controlPoint) {
  Vector2 way = toVertex - fromVertex, across(way.y, -way.x);
  return fromVertex + way * controlPoint.y + across * controlPoint.x;
}

BubbleImage::VertexPropertiesList BubbleImage::GetVertexPropertiesList() const {
  Rect area = Area();
  const Sprite::Edges& border = sprite->border;
  Rect inner{area.x + border.left, area.y + border.bottom, area.width - border.left - border.right,
             area.height - border.bottom - border.top};
  Rect uvOuter = sprite->Uv();
  Rect uvInner = sprite->Uv({border.left, border.bottom, sprite->rect.width - border.left - border.right,
                             sprite->rect.height - border.bottom - border.top});
  auto corner = [](const Rect& rect, size_t k) {
    bool right = k == 1 || k == 2, top = k >= 2;
    return Vector2(right ? rect.Max().x : rect.x, top ? rect.Max().y : rect.y);
  };
  auto share = [](float width, float side) { return side == 0 ? 0 : Clamp01(width / side); };
  float left = share(border.left, area.width), right = share(border.right, area.width);
  float bottom = share(border.bottom, area.height), top = share(border.top, area.height);
  const float before[] = {bottom, right, top, left}, behind[] = {left, bottom, right, top};
  const VertexSettings* settings[] = {&bottomLeft, &bottomRight, &topRight, &topLeft};

  VertexPropertiesList list;
  for (size_t k = 0; k < 4; ++k) {
    list[k] = {corner(inner, k), corner(area, k), corner(uvOuter, k), corner(uvInner, k),
               before[k],        behind[k],       settings[k]};
  }
  return list;
}

void BubbleImage::BuildMesh(MeshBuilder& toFill) {
  toFill.Clear();
  if (!sprite) return;
  VertexPropertiesList corners = GetVertexPropertiesList();
  for (size_t k = 0; k < 4; ++k) AddFan(toFill, corners, k, sideSubdivisions);
  for (size_t k = 0; k < 4; ++k) AddStrip(toFill, corners[k], corners[(k + 1) % 4], k % 2 == 0, iterations);
  std::array<Vertex, 4> middle;
  for (size_t k = 0; k < 4; ++k) middle[k] = Point(corners[k].vertexInner, corners[k].uvInner);
  toFill.AddQuad(middle);
}
