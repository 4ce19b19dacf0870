#include "engine/draw/MeshBuilder.h"

namespace engine {

void MeshBuilder::AddVertex(Vector3 position, Color32 color, Vector2 uv) {
  Vertex vertex;
  vertex.position = position;
  vertex.color = color;
  vertex.uv[0] = uv;
  mesh_.vertices.push_back(vertex);
}

void MeshBuilder::AddTriangle(int a, int b, int c) {
  for (int corner : {a, b, c}) mesh_.triangles.push_back(static_cast<uint32_t>(corner));
}

void MeshBuilder::AddQuad(const std::array<Vertex, 4>& corners) {
  int first = VertexCount();
  mesh_.vertices.insert(mesh_.vertices.end(), corners.begin(), corners.end());
  AddTriangle(first, first + 1, first + 2);
  AddTriangle(first + 2, first + 3, first);
}

void MeshBuilder::Add(const Mesh& mesh) {
  auto first = static_cast<uint32_t>(mesh_.vertices.size());
  mesh_.vertices.insert(mesh_.vertices.end(), mesh.vertices.begin(), mesh.vertices.end());
  for (uint32_t corner : mesh.triangles) mesh_.triangles.push_back(first + corner);
}

void MeshBuilder::AddRect(const Rect& place, const Rect& uv, Color32 color) {
  int first = VertexCount();
  Vector2 low = place.Min(), high = place.Max(), uvLow = uv.Min(), uvHigh = uv.Max();
  AddVertex({low.x, low.y, 0}, color, uvLow);
  AddVertex({low.x, high.y, 0}, color, {uvLow.x, uvHigh.y});
  AddVertex({high.x, high.y, 0}, color, uvHigh);
  AddVertex({high.x, low.y, 0}, color, {uvHigh.x, uvLow.y});
  AddTriangle(first, first + 1, first + 2);
  AddTriangle(first + 2, first + 3, first);
}

}  // namespace engine
