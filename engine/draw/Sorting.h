// The drawing order: first by layer, then by order, then by place in the tree of objects.
//
// The layers are the project's own: content/assets/SortingLayers.json lists their names, the farthest first.
// A layer's id is its place in that list. In content a layer is written by name.
#pragma once

#include <compare>
#include <string_view>

#include "engine/base/Fields.h"

namespace engine {

struct SortingLayer {
  int id = 0;

  SortingLayer() = default;
  SortingLayer(int id) : id(id) {}
  explicit SortingLayer(std::string_view name);  // if there is none: the farthest, and an error in the log

  auto operator<=>(const SortingLayer&) const = default;

  void ReadStored(const Json& stored, FieldReader& reader);
  void WriteStored(Json& stored) const;
  FIELDS(id)
};

struct Sorting {
  SortingLayer layer;
  int order = 0;

  auto operator<=>(const Sorting&) const = default;
  FIELDS(layer, order)
};

}  // namespace engine
