#include "engine/draw/Changes.h"

#include <algorithm>
#include <cstring>
#include <unordered_map>

namespace engine {
namespace {

using Shape = Batches::Shape;

constexpr size_t nowhere = ~size_t{0};

bool AreSame(const Batches& before, const Shape& a, const Batches& now, const Shape& b) {
  const Batches::Batch &batchA = before.All()[a.batch], &batchB = now.All()[b.batch];
  size_t vertices = a.endVertex - a.firstVertex, corners = a.endCorner - a.firstCorner;
  if (vertices != b.endVertex - b.firstVertex || corners != b.endCorner - b.firstCorner) return false;
  if (batchA.kind != batchB.kind || batchA.manner != batchB.manner) return false;
  if (std::memcmp(&before.mesh.vertices[a.firstVertex], &now.mesh.vertices[b.firstVertex],
                  vertices * sizeof(Vertex)) != 0)
    return false;
  const uint32_t *cornersA = &batchA.triangles[a.firstCorner], *cornersB = &batchB.triangles[b.firstCorner];
  for (size_t i = 0; i < corners; ++i) {
    if (cornersA[i] - a.firstVertex != cornersB[i] - b.firstVertex) return false;
  }
  return true;
}

// Finds shapes by their owner. Fast if they are looked up in their own order, as they mostly are.
class Places {
 public:
  explicit Places(const std::vector<Shape>& shapes) : shapes_(shapes) {}

  size_t Of(const void* owner) {
    if (next_ < shapes_.size() && shapes_[next_].owner == owner) return next_++;
    if (byOwner_.empty()) {
      for (size_t i = 0; i < shapes_.size(); ++i) byOwner_[shapes_[i].owner] = i;
    }
    auto found = byOwner_.find(owner);
    if (found == byOwner_.end()) return nowhere;
    next_ = found->second + 1;
    return found->second;
  }

 private:
  const std::vector<Shape>& shapes_;
  std::unordered_map<const void*, size_t> byOwner_;
  size_t next_ = 0;
};

// Keeps the longest rising subsequence of the places, and sets all others to nowhere.
void KeepRising(std::vector<size_t>& places) {
  std::vector<size_t> ends;  // for each length: the index where the subsequence with the lowest end ends
  std::vector<size_t> before(places.size(), nowhere);
  for (size_t i = 0; i < places.size(); ++i) {
    if (places[i] == nowhere) continue;
    auto longer = std::ranges::lower_bound(ends, places[i], {}, [&](size_t end) { return places[end]; });
    if (longer != ends.begin()) before[i] = *(longer - 1);
    if (longer == ends.end()) {
      ends.push_back(i);
    } else {
      *longer = i;
    }
  }
  std::vector<size_t> rising(places.size(), nowhere);
  for (size_t i = ends.empty() ? nowhere : ends.back(); i != nowhere; i = before[i]) rising[i] = places[i];
  places = std::move(rising);
}

}  // namespace

std::string MannerOf(const Batches::Kind& kind) {
  std::string manner = kind.material->Manner();
  const uint32_t version = kind.texture->version();
  manner.append(reinterpret_cast<const char*>(&version), sizeof version);
  return manner;
}

void CompareShapes(const Batches& before, const Batches& now,
                   const std::function<void(const Batches&, const Shape&)>& differs) {
  const std::vector<Shape>&old = before.Shapes(), &shapes = now.Shapes();
  Places find(old);
  std::vector<size_t> places;  // the earlier place of each shape, if it is unchanged
  for (const Shape& shape : shapes) {
    size_t place = find.Of(shape.owner);
    bool same = place != nowhere && AreSame(before, old[place], now, shape);
    places.push_back(same ? place : nowhere);
  }
  KeepRising(places);

  std::vector<bool> stayed(old.size());
  for (size_t i = 0; i < shapes.size(); ++i) {
    if (places[i] == nowhere) {
      differs(now, shapes[i]);
    } else {
      stayed[places[i]] = true;
    }
  }
  for (size_t i = 0; i < old.size(); ++i) {
    if (!stayed[i]) differs(before, old[i]);
  }
}

}  // namespace engine
