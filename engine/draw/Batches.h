// Sorts the triangles of a frame into as few draw calls as possible.
//
// Each shape is drawn over everything that was added before it, but this matters only where they overlap. So
// a shape may join an earlier batch of its own kind if it overlaps nothing that was added since. A column of
// buttons with labels makes two batches, not one for each picture and each label.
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
    std::vector<Rect> areas{};  // of the shapes in it
    bool toned = false;         // some of its vertices have a tone
    bool thin = false;          // some of its vertices are translucent
    std::string manner{};       // how it was painted last (MannerOf in Changes.h)

    bool Meets(const Rect& area) const;
  };

  // One added shape.
  struct Shape {
    const void* owner;
    size_t batch;  // in All()
    Rect area;
    size_t firstVertex, endVertex;  // in the mesh
    size_t firstCorner, endCorner;  // in its batch's triangles
  };

  // All vertices, in world units. To add a shape, append its vertices and triangles here, then call Add.
  Mesh mesh;

  void Clear();

  // Moves the triangles from the mesh into a batch. seenStraight: every camera sees the shape straight from
  // the front, so it is known what the shape overlaps. Any other shape can only join the last batch.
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
