#include "game/persistence/ProtoSerializer.h"

#include <algorithm>
#include <cctype>
#include <string>
#include <unordered_map>

#include "game/models/AllTypes.h"
#include "game/persistence/RecordTypes.h"

namespace {

// In lower case, with a separator that sorts before all letters.
std::string SortingName(const KnownType& type) {
  std::string name(type.name);
  std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
  std::ranges::replace(name, ':', '/');
  return name;
}

template <class... Group>
std::vector<KnownType> SortedTypes(ProtoModels::Types<Group...>) {
  std::vector<KnownType> types;
  (std::ranges::copy(KnownTypes<Group>(), std::back_inserter(types)), ...);
  std::ranges::sort(types, {}, SortingName);
  return types;
}

// A type's key is its index in this list.
const std::vector<KnownType>& Types() {
  static const std::vector<KnownType> types = SortedTypes(ProtoModels::AllGroups());
  return types;
}

const KnownType* TypeOf(int32_t key) {
  return key >= 0 && key < std::ssize(Types()) ? &Types()[static_cast<size_t>(key)] : nullptr;
}

}  // namespace

int32_t ProtoSerializer::GetKeyImpl(std::type_index type) {
  static const std::unordered_map<std::type_index, int32_t> knownTypes = [] {
    std::unordered_map<std::type_index, int32_t> keys;
    for (const KnownType& known : Types()) keys.emplace(known.type, static_cast<int32_t>(keys.size()));
    return keys;
  }();
  auto found = knownTypes.find(type);
  return found == knownTypes.end() ? -1 : found->second;
}

void ProtoSerializer::Serialize(int32_t key, const AnyValue& value, WireWriter& writer) {
  const KnownType* type = TypeOf(key);
  if (!type) return;
  if (!value.value || value.type != type->type) throw WireError("this is no " + std::string(type->name));
  type->write(value.value.get(), writer);
}

AnyValue ProtoSerializer::Deserialize(int32_t key, AnyValue value, WireReader& reader) {
  const KnownType* type = TypeOf(key);
  if (!type) return {};
  if (!value.value) value = type->make();
  if (value.type != type->type) throw WireError("this is no " + std::string(type->name));
  type->read(value.value.get(), reader);
  return value;
}
