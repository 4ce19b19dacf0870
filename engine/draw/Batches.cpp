#include "engine/draw/Batches.h"

#include <algorithm>

namespace engine {
namespace {

constexpr int lookBack = 12;  // batches; more cost more time than they save

bool Meet(const Rect& a, const Rect& b) {
  return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

Rect AreaOf(const Mesh& mesh, size_t firstVertex) {
  Vector2 low = mesh.vertices[firstVertex].position, high = low;
  for (size_t i = firstVertex + 1; i < mesh.vertices.size(); ++i) {
    low = glm::min(low, Vector2(mesh.vertices[i].position));
    high = glm::max(high, Vector2(mesh.vertices[i].position));
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace

bool Batches::Batch::Meets(const Rect& area) const {
  return std::ranges::any_of(areas, [&](const Rect& own) { return Meet(own, area); });
}

void Batches::Clear() {
  mesh.Clear();
  batches_.clear();
}

void Batches::Add(const Kind& kind, size_t firstVertex, bool seenStraight) {
  if (mesh.triangles.empty()) return;
  Rect area = AreaOf(mesh, firstVertex);
  Batch& batch = BatchFor(kind, area, seenStraight);
  batch.triangles.insert(batch.triangles.end(), mesh.triangles.begin(), mesh.triangles.end());
  batch.areas.push_back(area);
  mesh.triangles.clear();
}

Batches::Batch& Batches::BatchFor(const Kind& kind, const Rect& area, bool seenStraight) {
  size_t last = batches_.size(), end = seenStraight && last > lookBack ? last - lookBack : 0;
  for (size_t i = last; i-- > end;) {
    if (batches_[i].kind == kind) return batches_[i];
    if (!seenStraight || batches_[i].Meets(area)) break;
  }
  return batches_.emplace_back(Batch{kind});
}

const std::vector<uint32_t>& Batches::AllTriangles() {
  mesh.triangles.clear();
  for (Batch& batch : batches_) {
    batch.first = mesh.triangles.size();
    mesh.triangles.insert(mesh.triangles.end(), batch.triangles.begin(), batch.triangles.end());
  }
  return mesh.triangles;
}

}  // namespace engine
