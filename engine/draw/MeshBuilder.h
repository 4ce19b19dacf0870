// Builds a shape corner by corner. The renderer passes one to each drawable that must be drawn again. It can
// also be used on its own, to fill a mesh.
#pragma once

#include "engine/draw/Mesh.h"

namespace engine {

class MeshBuilder {
 public:
  void Clear() { mesh_.Clear(); }

  int VertexCount() const { return static_cast<int>(mesh_.vertices.size()); }
  const Vertex& GetVertex(int index) const { return mesh_.vertices[static_cast<size_t>(index)]; }

  void AddVertex(const Vertex& vertex) { mesh_.vertices.push_back(vertex); }
  void AddVertex(Vector3 position, Color32 color, Vector2 uv);
  void AddTriangle(int a, int b, int c);

  // Adds four corners, in order around the quad, and the triangles (0, 1, 2) and (2, 3, 0).
  void AddQuad(const std::array<Vertex, 4>& corners);

  void Add(const Mesh& mesh);

  // Adds an upright rectangle that shows the part uv of the texture.
  void AddRect(const Rect& place, const Rect& uv, Color32 color = {});

  const Mesh& mesh() const { return mesh_; }
  void FillMesh(Mesh& mesh) const { mesh = mesh_; }

 private:
  Mesh mesh_;
};

}  // namespace engine
