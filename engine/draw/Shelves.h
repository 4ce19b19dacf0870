// Finds room for small rectangles in a large one: side by side on shelves, each as high as its first.
#pragma once

#include <optional>
#include <vector>

namespace engine {

class Shelves {
 public:
  struct Place {
    int x, y;
  };

  Shelves(int width, int height) : width_(width), height_(height) {}

  // nullopt if there is no room left.
  std::optional<Place> Add(int width, int height);

  // Frees the place of a rectangle of that width.
  void Remove(const Place& place, int width);

  void GrowTo(int height) { height_ = height; }
  void Clear() { shelves_.clear(); }
  bool isEmpty() const { return shelves_.empty(); }

 private:
  struct Gap {
    int from, to;
  };
  struct Shelf {
    int y, height;
    std::vector<Gap> gaps;  // from left to right; no two touch
  };

  int width_, height_;
  std::vector<Shelf> shelves_;
};

}  // namespace engine
