#include "engine/draw/Sorting.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/draw/SortingLayers.h"

namespace engine {
namespace {

// The place of the name in the project's list; -1 when it is not there.
int Find(std::string_view name) {
  auto* layers = LoadAsset<SortingLayers>("SortingLayers");
  if (!layers) return -1;
  auto found = std::ranges::find(layers->names, name);
  return found == layers->names.end() ? -1 : static_cast<int>(found - layers->names.begin());
}

}  // namespace

SortingLayer::SortingLayer(std::string_view name) : id(Find(name)) {
  if (id >= 0) return;
  Log::Error("there is no sorting layer \"", name, "\"");
  id = 0;
}

void SortingLayer::ReadStored(const Json& stored, FieldReader& reader) {
  if (!stored.is_string()) return ValueTypeOf<int>().Read(&id, stored, reader);
  auto name = stored.get<std::string>();
  int found = Find(name);
  if (found < 0) return reader.Error(Concat("there is no sorting layer \"", name, "\""));
  id = found;
}

void SortingLayer::WriteStored(Json& stored) const {
  auto* layers = LoadAsset<SortingLayers>("SortingLayers");
  if (layers && id >= 0 && id < static_cast<int>(layers->names.size())) {
    stored = layers->names[static_cast<size_t>(id)];
  } else {
    stored = id;
  }
}

}  // namespace engine
