// Converts the records of game/models to encoded messages and back. RecordCodec.h does the work.
#pragma once

#include <cstdint>
#include <memory>
#include <typeindex>

#include "game/persistence/WireReader.h"
#include "game/persistence/WireWriter.h"

// A value of any type, or no value.
struct AnyValue {
  std::shared_ptr<void> value;
  std::type_index type = typeid(void);

  AnyValue() = default;
  template <class T>
  AnyValue(std::shared_ptr<T> value) : value(std::move(value)), type(typeid(T)) {}
};

class ProtoSerializer {
 public:
  // Writes the fields of a record. An enumeration on its own is written as field 1.
  template <class T>
  static void Write(const T& value, WireWriter& writer);

  // Reads to the end of the current message into an existing record: single values are replaced, inner
  // records merged, lists appended to. An enumeration is read from the current field.
  template <class T>
  static void Read(T& value, WireReader& reader);

  // The same for types that are known only at run time. Each type has a key: its position when all types are
  // sorted by full name, ignoring case. With an unknown key nothing is written or read, and no value is
  // returned.
  static int32_t GetKeyImpl(std::type_index type);  // -1 if the type is not in game/models
  static void Serialize(int32_t key, const AnyValue& value, WireWriter& writer);
  static AnyValue Deserialize(int32_t key, AnyValue value, WireReader& reader);  // into value, or a new one
};
