#include "game/rooms/scene/Thread.h"

#include <algorithm>
#include <numbers>

namespace {

constexpr int points = 800;     // of the smoothed outline
constexpr int roundedOver = 9;  // points to each side that are averaged: thread makes no corners
constexpr int pointsOfEnd = 6;  // points on the half circle at a stitch's end
constexpr int partsOfStitch = 8;

// Places along a line by their distance from its start.
class Way {
 public:
  explicit Way(const std::vector<Vector2>& line) : line_(line), distances_{0} {
    for (size_t i = 1; i < line.size(); ++i)
      distances_.push_back(distances_.back() + glm::length(line[i] - line[i - 1]));
  }

  float length() const { return distances_.back(); }

  Vector2 At(float distance) const {
    const auto next = std::ranges::upper_bound(distances_, distance);
    if (next == distances_.end()) return line_.back();
    if (next == distances_.begin()) return line_.front();
    const auto i = static_cast<size_t>(next - distances_.begin());
    return Lerp(line_[i - 1], line_[i], InverseLerp(distances_[i - 1], distances_[i], distance));
  }

 private:
  const std::vector<Vector2>& line_;
  std::vector<float> distances_;
};

std::vector<Vector2> Smooth(const std::vector<Vector2>& corners) {
  const Way way(corners);
  std::vector<Vector2> even, smooth;
  for (int i = 0; i < points; ++i) even.push_back(way.At(way.length() * static_cast<float>(i) / points));
  for (int i = 0; i < points; ++i) {
    Vector2 sum{0};
    for (int k = -roundedOver; k <= roundedOver; ++k)
      sum += even[static_cast<size_t>((i + k + points) % points)];
    smooth.push_back(sum / (2.0f * roundedOver + 1));
  }
  smooth.push_back(smooth.front());
  return smooth;
}

// A band with a half circle at each end.
void AddStitch(MeshBuilder& mesh, const std::vector<Vector2>& line, float radius, Vector2 moved,
               Color32 color) {
  const int first = mesh.VertexCount();
  auto add = [&](Vector2 at) { mesh.AddVertex(Vector3(at + moved, 0), color, {}); };
  auto aside = [&](size_t i) {
    const Vector2 along = line[std::min(i + 1, line.size() - 1)] - line[i > 0 ? i - 1 : 0];
    return Vector2(-along.y, along.x) * (radius / std::max(glm::length(along), 0.001f));
  };
  for (size_t i = 0; i < line.size(); ++i) {
    add(line[i] + aside(i));
    add(line[i] - aside(i));
  }
  for (int i = 0; i + 1 < static_cast<int>(line.size()); ++i) {
    mesh.AddTriangle(first + 2 * i, first + 2 * i + 1, first + 2 * i + 2);
    mesh.AddTriangle(first + 2 * i + 2, first + 2 * i + 1, first + 2 * i + 3);
  }
  for (size_t end : {size_t{0}, line.size() - 1}) {
    const Vector2 side = aside(end), out = Vector2(side.y, -side.x) * (end == 0 ? -1.0f : 1.0f);
    const int middle = mesh.VertexCount();
    add(line[end]);
    for (int i = 0; i <= pointsOfEnd; ++i) {
      const float angle = std::numbers::pi_v<float> * static_cast<float>(i) / pointsOfEnd;
      add(line[end] + side * std::cos(angle) + out * std::sin(angle));
      if (i > 0) mesh.AddTriangle(middle, middle + i, middle + i + 1);
    }
  }
}

}  // namespace

void Thread::SetOutline(std::vector<Vector2> corners) {
  if (!corners.empty()) corners.push_back(corners.front());
  outline_ = corners.size() > 3 ? Smooth(corners) : std::vector<Vector2>{};
  Redraw();
}

void Thread::BuildMesh(MeshBuilder& mesh) {
  if (outline_.empty()) return;
  const Way way(outline_);
  const float stitches = std::max(std::round(way.length() / (stitchLength + gap)), 1.0f);
  const float apart = way.length() / stitches;  // so that the last one ends where the first begins
  const float length = apart * stitchLength / (stitchLength + gap);
  std::vector<std::vector<Vector2>> lines;
  for (float i = 0; i < stitches; ++i) {
    std::vector<Vector2>& line = lines.emplace_back();
    for (int part = 0; part <= partsOfStitch; ++part)
      line.push_back(way.At(i * apart + length * static_cast<float>(part) / partsOfStitch));
  }
  const float radius = thickness / 2;
  for (auto& line : lines) AddStitch(mesh, line, radius + 1.5f, {0, -shadowDrop}, Color32(shadow));
  for (auto& line : lines) AddStitch(mesh, line, radius, {}, Color32(color));
}
