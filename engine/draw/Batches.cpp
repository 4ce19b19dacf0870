#include "engine/draw/Batches.h"

#include <algorithm>

namespace engine {
namespace {

constexpr int lookBack = 12;  // batches; to search more would cost more time than it saves

Rect AreaOf(const Mesh& mesh) {  // vertices that were clipped off belong to no triangle
  Vector2 low = mesh.vertices[mesh.triangles[0]].position, high = low;
  for (uint32_t corner : mesh.triangles) {
    low = glm::min(low, Vector2(mesh.vertices[corner].position));
    high = glm::max(high, Vector2(mesh.vertices[corner].position));
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace

bool Batches::Batch::Meets(const Rect& area) const {
  return std::ranges::any_of(areas, [&](const Rect& own) { return own.Meets(area); });
}

void Batches::Clear() {
  mesh.Clear();
  batches_.clear();
  shapes_.clear();
}

void Batches::Add(const void* owner, const Kind& kind, size_t firstVertex, bool seenStraight) {
  if (mesh.triangles.empty()) return;
  Rect area = AreaOf(mesh);
  size_t place = BatchFor(kind, area, seenStraight);
  Batch& batch = batches_[place];
  size_t firstCorner = batch.triangles.size();
  batch.triangles.insert(batch.triangles.end(), mesh.triangles.begin(), mesh.triangles.end());
  batch.areas.push_back(area);
  for (size_t i = firstVertex; i < mesh.vertices.size(); ++i) {
    const Vertex& vertex = mesh.vertices[i];
    batch.toned |= vertex.tone != Tone{};
    batch.thin |= vertex.color.a < 255 || vertex.tone.glow;
  }
  shapes_.push_back(
      {owner, place, area, firstVertex, mesh.vertices.size(), firstCorner, batch.triangles.size()});
  mesh.triangles.clear();
}

size_t Batches::BatchFor(const Kind& kind, const Rect& area, bool seenStraight) {
  size_t last = batches_.size(), end = seenStraight && last > lookBack ? last - lookBack : 0;
  for (size_t i = last; i-- > end;) {
    if (batches_[i].kind == kind) return i;
    if (!seenStraight || batches_[i].Meets(area)) break;
  }
  batches_.emplace_back(Batch{kind});
  return last;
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
