// Sorts the triangles of a frame into as few draws as possible.
//
// What is added is drawn over everything before it, but only where they meet. So it may join an earlier batch
// of its own kind if it meets nothing that was added since: a column of buttons with labels makes two
// batches, not one for each picture and each label.
#pragma once

#include <vector>

#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"

namespace engine {

class Batches {
 public:
  struct Kind {
    Material* material;
    Texture* texture;
    int layer;  // of the objects, for cameras

    bool operator==(const Kind&) const = default;
  };

  struct Batch {
    Kind kind;
    size_t first = 0;  // in AllTriangles()
    std::vector<uint32_t> triangles{};
    std::vector<Rect> areas{};  // what was added to it covers
    bool toned = false;         // some of its vertices have a tone
    bool thin = false;          // some let through what lies behind
    std::string manner{};       // in which it was painted last (Changes.h)

    bool Meets(const Rect& area) const;
  };

  // One thing that was added.
  struct Shape {
    const void* owner;
    size_t batch;  // in All()
    Rect area;
    size_t firstVertex, endVertex;  // in the mesh
    size_t firstCorner, endCorner;  // in its batch's triangles
  };

  // Everything in the world's units. Whoever adds something appends its vertices here, and its triangles.
  Mesh mesh;

  void Clear();

  // Takes the triangles from the mesh. Only what is seen straight from the front can tell what it meets: the
  // rest keeps its place in the order.
  void Add(const void* owner, const Kind& kind, size_t firstVertex, bool seenStraight);

  const std::vector<Shape>& Shapes() const { return shapes_; }  // from back to front
  std::vector<Batch>& All() { return batches_; }
  const std::vector<Batch>& All() const { return batches_; }
  const std::vector<uint32_t>& AllTriangles();  // batch after batch

 private:
  std::vector<Batch> batches_;
  std::vector<Shape> shapes_;

  size_t BatchFor(const Kind& kind, const Rect& area, bool seenStraight);
};

}  // namespace engine
