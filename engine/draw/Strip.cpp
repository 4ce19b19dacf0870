#include "engine/draw/Strip.h"

namespace engine {
namespace {

Vector2 Way(Vector2 from, Vector2 to) {
  float length = glm::distance(from, to);
  return length > 0 ? (to - from) / length : Vector2(0);
}

}  // namespace

void AddStrip(MeshBuilder& mesh, std::span<const StripPoint> points, const Rect& uv, Tone tone) {
  if (points.size() < 2) return;
  int first = mesh.VertexCount();
  for (size_t i = 0; i < points.size(); ++i) {
    const StripPoint& point = points[i];
    Vector2 before = i > 0 ? Way(points[i - 1].place, point.place) : Vector2(0);
    Vector2 after = i + 1 < points.size() ? Way(point.place, points[i + 1].place) : Vector2(0);
    Vector2 way = Way({0, 0}, before + after);
    Vector2 side = Vector2(-way.y, way.x) * point.width / 2.0f;

    Vertex vertex;
    vertex.color = point.color;
    vertex.tone = tone;
    float along = static_cast<float>(i) / static_cast<float>(points.size() - 1);
    for (float edge : {-1.0f, 1.0f}) {
      vertex.position = {point.place + side * edge, 0};
      vertex.uv[0] = {uv.x + uv.width * along, edge < 0 ? uv.y : uv.y + uv.height};
      mesh.AddVertex(vertex);
    }
    if (i == 0) continue;
    int last = first + 2 * static_cast<int>(i);
    mesh.AddTriangle(last - 2, last - 1, last + 1);
    mesh.AddTriangle(last + 1, last, last - 2);
  }
}

}  // namespace engine
