#include "engine/draw/Clip.h"

namespace engine {
namespace {

Vertex Between(const Vertex& a, const Vertex& b, float t) {
  Vertex between = a;
  between.position = LerpUnclamped(a.position, b.position, t);
  for (size_t i = 0; i < a.uv.size(); ++i) between.uv[i] = LerpUnclamped(a.uv[i], b.uv[i], t);
  auto mix = [&]<class T>(T from, T to) {
    return static_cast<T>(std::floor(LerpUnclamped<float>(from, to, t) + 0.5f));
  };
  const Color32 &color = a.color, &otherColor = b.color;
  between.color = {mix(color.r, otherColor.r), mix(color.g, otherColor.g), mix(color.b, otherColor.b),
                   mix(color.a, otherColor.a)};
  const Tone &tone = a.tone, &otherTone = b.tone;
  between.tone = {mix(tone.hue, otherTone.hue), mix(tone.saturation, otherTone.saturation),
                  mix(tone.brightness, otherTone.brightness), mix(tone.glow, otherTone.glow)};
  return between;
}

void Cut(Mesh& mesh, size_t firstVertex, const Vector4& plane) {
  std::vector<float> inside;  // each vertex's distance from the plane; negative: cut off
  bool all = true;
  for (size_t i = firstVertex; i < mesh.vertices.size(); ++i) {
    inside.push_back(glm::dot(plane, Vector4(mesh.vertices[i].position, 1)));
    all &= inside.back() >= 0;
  }
  if (all) return;

  std::vector<uint32_t> corners = std::move(mesh.triangles);
  mesh.triangles.clear();
  for (size_t i = 0; i < corners.size(); i += 3) {
    uint32_t rest[4];
    int count = 0;
    for (size_t k = 0; k < 3; ++k) {
      uint32_t a = corners[i + k], b = corners[i + (k + 1) % 3];
      float from = inside[a - firstVertex], to = inside[b - firstVertex];
      if (from >= 0) rest[count++] = a;
      if ((from >= 0) == (to >= 0)) continue;
      rest[count++] = static_cast<uint32_t>(mesh.vertices.size());
      mesh.vertices.push_back(Between(mesh.vertices[a], mesh.vertices[b], from / (from - to)));
    }
    for (int k = 2; k < count; ++k)
      mesh.triangles.insert(mesh.triangles.end(), {rest[0], rest[k - 1], rest[k]});
  }
}

}  // namespace

Clip Clip::To(const Rect& area, const Matrix4& toWorld) {
  Matrix4 rows = glm::transpose(glm::inverse(toWorld));  // x and y in the rectangle's own units
  Vector4 one{0, 0, 0, 1};
  Vector2 low = area.Min(), high = area.Max();
  return {{rows[0] - one * low.x, one * high.x - rows[0], rows[1] - one * low.y, one * high.y - rows[1]}};
}

void Clip::Apply(Mesh& mesh, size_t firstVertex) const {
  for (const Vector4& plane : planes) Cut(mesh, firstVertex, plane);
}

}  // namespace engine
