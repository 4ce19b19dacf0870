#include "engine/model/Rays.h"

#include "engine/scene/Object.h"

namespace engine {
namespace {

// The distance at which a ray enters the box; negative if it misses.
float Enters(Vector3 from, Vector3 way, const Model::Box& box) {
  const Vector3 low = (box.low - from) / way, high = (box.high - from) / way;
  const Vector3 in = glm::min(low, high), out = glm::max(low, high);
  const float first = std::max({in.x, in.y, in.z, 0.0f}), last = std::min({out.x, out.y, out.z});
  return first <= last ? first : -1;
}

struct Candidate {
  Shape* shape;
  Vector3 from, way;  // the ray in the shape's space; way is not normalised, so distances are the world's
  float distance;     // to the shape's box
};

void Look(const Candidate& candidate, const Ray& ray, std::optional<Hit>& nearest) {
  Shape* shape = candidate.shape;
  const Vector3 from = candidate.from, way = candidate.way;
  const Model::Mesh& mesh = *shape->Mesh();
  const std::vector<SolidVertex>& vertices = mesh.solid.vertices;
  for (size_t i = 0; i < mesh.parts.size(); ++i) {
    if (!shape->isGlassTouchable && shape->IsGlass(i)) continue;
    const Model::Part& part = mesh.parts[i];
    const bool oneSided = shape->LookOf(i).oneSided;
    const uint32_t* corners = &mesh.solid.triangles[part.first];
    for (const uint32_t* end = corners + part.count; corners != end; corners += 3) {
      const Vector3 start = vertices[corners[0]].position;
      const Vector3 b = vertices[corners[1]].position - start, c = vertices[corners[2]].position - start;
      const Vector3 across = glm::cross(way, c);
      const float area = glm::dot(b, across);  // negative if seen from outside
      if (oneSided ? area >= 0 : area == 0) continue;
      // If the shape has no size at the moment, these numbers are NaN. So the checks ask for valid ones.
      const Vector3 away = from - start;
      const float u = glm::dot(away, across) / area;
      if (!(u >= 0 && u <= 1)) continue;
      const Vector3 up = glm::cross(away, b);
      const float v = glm::dot(way, up) / area, distance = glm::dot(c, up) / area;
      if (!(v >= 0 && u + v <= 1 && distance > 0) || (nearest && distance >= nearest->distance)) continue;
      nearest = {shape, i, distance, ray.At(distance)};
    }
  }
}

}  // namespace

std::optional<Hit> FindNearest(const Ray& ray, int layers) {
  std::vector<Candidate> near;
  for (Shape* shape : Shape::All()) {
    if (!shape->isTouchable || !(layers >> shape->object().layer & 1) || !shape->IsThereFor(ray.from))
      continue;
    const Model::Mesh* mesh = shape->Mesh();
    if (!mesh || mesh->boxes.empty() || !mesh->boxes.front()) continue;
    const Matrix4 toOwn = glm::inverse(shape->transform().LocalToWorld());
    const Vector3 from(toOwn * Vector4(ray.from, 1)), way = glm::mat3(toOwn) * ray.way;
    const float distance = Enters(from, way, *mesh->boxes.front());
    if (distance >= 0) near.push_back({shape, from, way, distance});
  }
  std::ranges::sort(near, {}, &Candidate::distance);
  std::optional<Hit> nearest;
  for (const Candidate& candidate : near) {
    if (nearest && nearest->distance < candidate.distance) break;
    Look(candidate, ray, nearest);
  }
  return nearest;
}

}  // namespace engine
