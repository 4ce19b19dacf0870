#include "game/spare/DistortedImage.h"

#include "engine/scene/Object.h"

namespace {

Vector3 CrossForward(Vector3 v) {
  return {v.y, -v.x, 0};
}

Vector3 Way(Vector3 from, Vector3 to) {
  return from == to ? Vector3(0) : glm::normalize(to - from);
}

// The number of segments of this size in a band. A quotient slightly above a whole number is rounded down to
// it.
int SegmentCount(float length, float size) {
  return static_cast<int>(std::ceil(length / size - 1e-4f));
}

}  // namespace

bool DistortedImage::CanDraw() const {
  return sprite && sprite->rect.width > 0 && sprite->rect.height > 0;
}

DistortedImage::Lines DistortedImage::InnerLines() const {
  Vector2 size = sprite->size();
  const Sprite::Edges& border = sprite->border;
  return {border.left / size.x, border.bottom / size.y, 1 - border.right / size.x, 1 - border.top / size.y};
}

Vertex DistortedImage::Point(Vector3 position, Vector2 uv) const {
  Vertex vertex;
  vertex.position = position;
  vertex.tangent = Vector4(0);
  vertex.color = color;
  vertex.uv[0] = uv;
  return vertex;
}

void DistortedImage::BuildMesh(MeshBuilder& toFill) {
  built_ = color;
  if (fixControlPointsToRectCorners) {
    auto corners = object().rect()->LocalCorners();
    bl = corners[0];
    tl = corners[1];
    tr = corners[2];
    br = corners[3];
  }
  implementation == Implementation::FillMesh ? FillMeshDistortCorners(toFill) : CreateMesh2(toFill);
}

void DistortedImage::FillMeshDistortCorners(MeshBuilder& toFill) const {
  DistortedImageRenderer{color, sprite, tl, tr, bl, br, innerColor}.FillMeshDistortCorners(toFill);
}

// The corners are outer start, outer end, inner end and inner start. shown is the visible share of the
// texture along the band.
void DistortedImage::AddBandPart(MeshBuilder& toFill, const std::array<Vector3, 4>& corners, const Uvs& uvs,
                                 float shown, bool isVertical) const {
  Vector2 scale = isVertical ? Vector2(1, shown) : Vector2(shown, 1);
  int c = toFill.VertexCount();
  toFill.AddVertex(Point(corners[0], uvs[0]));
  toFill.AddVertex(Point(corners[1], uvs[0] + (uvs[1] - uvs[0]) * scale));
  toFill.AddVertex(Point(corners[2], uvs[3] + (uvs[2] - uvs[3]) * scale));
  toFill.AddVertex(Point(corners[3], uvs[3]));
  toFill.AddTriangle(c + 3, c + 1, c);
  toFill.AddTriangle(c + 2, c + 1, c + 3);
}

void DistortedImage::CreateMesh2(MeshBuilder& toFill) const {
  toFill.Clear();
  if (!CanDraw()) return;
  auto [a, b, m, n] = InnerLines();
  Vector2 size = sprite->size();

  CreateMeshCorner2(toFill, bl, Way(tl, bl), Way(br, bl), {{{a, b}, {0, b}, {a, 0}, {0, 0}}});
  CreateMeshCorner2(toFill, br, Way(bl, br), Way(tr, br), {{{m, b}, {m, 0}, {1, b}, {1, 0}}});
  CreateMeshCorner2(toFill, tr, Way(br, tr), Way(tl, tr), {{{m, n}, {1, n}, {m, 1}, {1, 1}}});
  CreateMeshCorner2(toFill, tl, Way(tr, tl), Way(bl, tl), {{{a, n}, {a, 1}, {0, n}, {0, 1}}});

  auto middle = [&](int i, int j) {
    return 0.5f * toFill.GetVertex(i).position + 0.5f * toFill.GetVertex(j).position;
  };
  CreateMeshSide2(toFill, middle(4, 5), middle(0, 2), {{{a, 0}, {m, 0}, {m, b}, {a, b}}}, size.x, false);
  CreateMeshSide2(toFill, middle(4, 6), middle(8, 9), {{{1, b}, {1, n}, {m, n}, {m, b}}}, size.y, true);
  CreateMeshSide2(toFill, middle(10, 8), middle(13, 12), {{{a, n}, {m, n}, {m, 1}, {a, 1}}}, size.x, false);
  CreateMeshSide2(toFill, middle(1, 0), middle(12, 14), {{{a, b}, {a, n}, {0, n}, {0, b}}}, size.y, true);

  for (auto triangle : {std::array{4, 0, 12}, std::array{4, 12, 8}}) {
    int c = toFill.VertexCount();
    for (int corner : triangle) {
      Vertex vertex = toFill.GetVertex(corner);
      vertex.color = innerColor;
      toFill.AddVertex(vertex);
    }
    toFill.AddTriangle(c, c + 1, c + 2);
  }
}

void DistortedImage::CreateMeshCorner2(MeshBuilder& toFill, Vector3 referencePoint, Vector3 direction1,
                                       Vector3 direction2, const Uvs& uvs) const {
  constexpr float toRadians = 0.017453292f;
  float angle = std::acos(std::clamp(glm::dot(direction1, direction2), -1.0f, 1.0f)) / toRadians;
  float sine1 = std::sin(angle * toRadians), sine2 = std::sin((angle * -2 + 360) * 0.5f * toRadians);
  // Edges with the same direction have no corner.
  float k1 = sine1 > 1e-4f ? outlineWidth * 0.5f / sine1 : 0;
  float k2 = sine2 > 1e-4f ? outlineWidth * 0.5f / sine2 : 0;
  Vector3 reach = direction1 * k1 + direction2 * k2;
  Vector3 outer = referencePoint + reach, inner = referencePoint - reach;

  int c = toFill.VertexCount();
  toFill.AddVertex(Point(inner, uvs[0]));
  toFill.AddVertex(Point(inner + CrossForward(direction1) * outlineWidth, uvs[1]));
  toFill.AddVertex(Point(inner - CrossForward(direction2) * outlineWidth, uvs[2]));
  toFill.AddVertex(Point(outer, uvs[3]));
  toFill.AddTriangle(c + 2, c + 1, c);
  toFill.AddTriangle(c + 2, c + 3, c + 1);
}

void DistortedImage::CreateMeshSide2(MeshBuilder& toFill, Vector3 start, Vector3 end, const Uvs& uvs,
                                     float size, bool isVertical) const {
  Vector3 way = Way(start, end), out = CrossForward(way) * outlineWidth * 0.5f;
  int count = SegmentCount(glm::distance(start, end), size);
  for (int i = 0; i < count; ++i) {
    bool last = i == count - 1;
    Vector3 s0 = start + way * size * static_cast<float>(i);
    Vector3 s1 = last ? end : start + way * size * static_cast<float>(i + 1);
    float shown = last ? glm::distance(s0, end) / size : 1;
    AddBandPart(toFill, {s0 + out, s1 + out, s1 - out, s0 - out}, uvs, shown, isVertical);
  }
}

void DistortedImage::PopulateMesh5(MeshBuilder& toFill) const {
  toFill.Clear();
  if (!CanDraw()) return;
  auto [a, b, m, n] = InnerLines();
  Vector2 size = sprite->size();
  PopulateMesh5Side(toFill, bl, tl, {{{a, b}, {a, n}, {0, n}, {0, b}}}, size.y, true);
  PopulateMesh5Side(toFill, tl, tr, {{{a, n}, {m, n}, {m, 1}, {a, 1}}}, size.x, false);
  PopulateMesh5Side(toFill, br, tr, {{{1, b}, {1, n}, {m, n}, {m, b}}}, size.y, true);
  PopulateMesh5Side(toFill, bl, br, {{{a, 0}, {m, 0}, {m, b}, {a, b}}}, size.x, false);

  int c = toFill.VertexCount();
  for (auto& [position, uv] : {std::pair(bl, Vector2(a, b)), {tl, {a, n}}, {tr, {m, n}}, {br, {m, b}}}) {
    Vertex vertex = Point(position, uv);
    vertex.color = innerColor;
    toFill.AddVertex(vertex);
  }
  toFill.AddTriangle(c, c + 1, c + 2);
  toFill.AddTriangle(c, c + 2, c + 3);
}

// Like CreateMeshSide2, but the last part extends past the end by half the band's width.
void DistortedImage::PopulateMesh5Side(MeshBuilder& toFill, Vector3 start, Vector3 end, const Uvs& uvs,
                                       float size, bool isVertical) const {
  Vector3 way = Way(start, end), out = CrossForward(way) * outlineWidth * 0.5f;
  int count = SegmentCount(glm::distance(start, end), size);
  for (int i = 0; i < count; ++i) {
    Vector3 s0 = start + way * size * static_cast<float>(i),
            s1 = start + way * size * static_cast<float>(i + 1);
    float shown = 1;
    if (i == count - 1) {
      shown = glm::distance(s0, end) / glm::distance(s0, s1);
      s1 = end + way * outlineWidth * 0.5f;
    }
    AddBandPart(toFill, {s0 + out, s1 + out, s1 - out, s0 - out}, uvs, shown, isVertical);
  }
}

void DistortedImage::PopulateMesh4(MeshBuilder& toFill) const {
  toFill.Clear();
  if (!CanDraw()) return;
  auto [a, b, m, n] = InnerLines();
  Vector2 size = sprite->size();
  Vector3 bottom = Way(bl, br), top = Way(tl, tr), left = Way(bl, tl), right = Way(br, tr);
  CreateMeshCorner4(toFill, bl, {{{0, 0}, {a, 0}, {a, b}, {0, b}}}, bottom, left);
  CreateMeshCorner4(toFill, br, {{{m, 0}, {1, 0}, {1, b}, {m, b}}}, bottom, right);
  CreateMeshCorner4(toFill, tr, {{{m, n}, {1, n}, {1, 1}, {m, 1}}}, top, right);
  CreateMeshCorner4(toFill, tl, {{{0, n}, {a, n}, {a, 1}, {0, 1}}}, top, left);

  auto corners = [&](int i, int j, int k, int l) {
    return std::array{toFill.GetVertex(i).position, toFill.GetVertex(j).position,
                      toFill.GetVertex(k).position, toFill.GetVertex(l).position};
  };
  CreateMeshSide4(toFill, corners(2, 3, 12, 13), {{{a, b}, {a, n}, {0, n}, {0, b}}}, bottom, top, size.y,
                  true);
  CreateMeshSide4(toFill, corners(1, 2, 7, 4), {{{a, 0}, {m, 0}, {m, b}, {a, b}}}, -left, -right, size.x,
                  false);
  CreateMeshSide4(toFill, corners(7, 6, 8, 9), {{{1, b}, {1, n}, {m, n}, {m, b}}}, bottom, top, size.y, true);
  CreateMeshSide4(toFill, corners(13, 14, 8, 11), {{{a, n}, {m, n}, {m, 1}, {a, 1}}}, left, right, size.x,
                  false);

  toFill.AddTriangle(2, 8, 7);
  toFill.AddTriangle(2, 13, 8);
}

void DistortedImage::CreateMeshCorner4(MeshBuilder& toFill, Vector3 referencePosition, const Uvs& uvs,
                                       Vector3 horizontalDirection, Vector3 verticalDirection) const {
  Vector3 h = horizontalDirection * outlineWidth * 0.5f, v = verticalDirection * outlineWidth * 0.5f;
  int c = toFill.VertexCount();
  toFill.AddVertex(Point(referencePosition - v - h, uvs[0]));
  toFill.AddVertex(Point(referencePosition - v + h, uvs[1]));
  toFill.AddVertex(Point(referencePosition + v + h, uvs[2]));
  toFill.AddVertex(Point(referencePosition + v - h, uvs[3]));
  toFill.AddTriangle(c + 1, c, c + 2);
  toFill.AddTriangle(c, c + 3, c + 2);
}

// Adds a band between two pairs of points. Its width and slant change gradually from one pair to the other.
void DistortedImage::CreateMeshSide4(MeshBuilder& toFill, const std::array<Vector3, 4>& corners,
                                     const Uvs& uvs, Vector3 tangentStart, Vector3 tangentEnd, float size,
                                     bool isVertical) const {
  Vector3 start = (corners[0] + corners[1]) * 0.5f, end = (corners[2] + corners[3]) * 0.5f;
  Vector3 way = Way(start, end);
  float length = glm::distance(start, end);
  float startWidth = glm::distance(corners[0], corners[1]), endWidth = glm::distance(corners[2], corners[3]);
  auto halfAcross = [&](Vector3 at) {
    float walked = glm::distance(start, at);
    return Lerp(tangentStart, tangentEnd, walked / size) * Lerp(startWidth, endWidth, walked / length) * 0.5f;
  };
  int count = SegmentCount(length, size);
  for (int i = 0; i < count; ++i) {
    Vector3 s0 = start + way * size * static_cast<float>(i),
            s1 = start + way * size * static_cast<float>(i + 1);
    Vector3 a0 = halfAcross(s0);
    if (i < count - 1) {
      Vector3 a1 = halfAcross(s1);
      AddBandPart(toFill, {s0 + a0, s1 + a1, s1 - a1, s0 - a0}, uvs, 1, isVertical);
    } else {
      float shown = glm::distance(s0, end) / glm::distance(s0, s1);
      AddBandPart(toFill, {s0 + a0, corners[3], corners[2], s0 - a0}, uvs, shown, isVertical);
    }
  }
}
