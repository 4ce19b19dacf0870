// Run-time information about the types in game/models.
#pragma once

#include <string_view>
#include <typeindex>
#include <vector>

#include "game/persistence/ProtoSerializer.h"

struct KnownType {
  std::string_view name;
  std::type_index type;
  AnyValue (*make)();
  void (*write)(const void* value, WireWriter& writer);
  void (*read)(void* value, WireReader& reader);
};

// The types of one group in AllTypes.h.
template <class Group>
std::vector<KnownType> KnownTypes();
