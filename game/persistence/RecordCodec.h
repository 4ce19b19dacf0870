// Writes and reads records by the numbers of their fields. Only the source files RecordsOf...cpp include this
// header. Each of them compiles the code for one group of records.
#pragma once

#include <algorithm>
#include <array>
#include <bit>
#include <memory>
#include <string>
#include <type_traits>

#include "game/models/AllTypes.h"
#include "game/models/TypeName.h"
#include "game/persistence/RecordTypes.h"

namespace RecordCodec {

using ProtoModels::FieldList;
using ProtoModels::List;
using ProtoModels::Nested;
using ProtoModels::Text;

template <class Enumeration>
void CheckDeclared(Enumeration value) {
  auto number = static_cast<int32_t>(value);
  if (number >= 0 && value <= Enumeration::Last) return;
  throw WireError(std::string(ProtoModels::TypeName<Enumeration>()) + " has no " + std::to_string(number));
}

// Whether the field numbers are strictly ascending.
template <class... Field>
constexpr bool AreInOrder(FieldList<Field...>) {
  std::array<int, sizeof...(Field)> numbers{Field::number...};
  return std::ranges::is_sorted(numbers, std::ranges::less_equal());
}

// ---- Writing

template <class Value>
void WriteValue(const Value& value, int field, WireWriter& writer) {
  if constexpr (std::is_same_v<Value, float>) {
    writer.Fixed32(field, std::bit_cast<uint32_t>(value));
  } else if constexpr (std::is_same_v<Value, double>) {
    writer.Fixed64(field, std::bit_cast<uint64_t>(value));
  } else if constexpr (std::is_same_v<Value, std::string>) {
    writer.Bytes(field, value);
  } else if constexpr (std::is_class_v<Value>) {
    size_t start = writer.Begin(field);
    ProtoSerializer::Write(value, writer);
    writer.End(start);
  } else {
    if constexpr (std::is_enum_v<Value>) CheckDeclared(value);
    writer.Varint(field, static_cast<uint64_t>(value));  // a negative int32_t takes all 64 bits too
  }
}

template <class Value>
void WriteField(const Value& value, const Value& initial, bool always, int field, WireWriter& writer) {
  if (always || value != initial) WriteValue(value, field, writer);
}

inline void WriteField(const Text& text, const Text& initial, bool, int field, WireWriter& writer) {
  if (text && text != initial) WriteValue(*text, field, writer);
}

template <class Record>
void WriteField(const Nested<Record>& record, const Nested<Record>&, bool, int field, WireWriter& writer) {
  if (record) WriteValue(*record, field, writer);
}

template <class T>
void WriteField(const List<T>& list, const List<T>&, bool, int field, WireWriter& writer) {
  for (const auto& element : list) {
    if constexpr (List<T>::isOfRecords)
      WriteValue(*element, field, writer);
    else
      WriteValue(element, field, writer);
  }
}

template <class Record, class... Field>
void WriteFields(const Record& record, FieldList<Field...>, WireWriter& writer) {
  static const Record initial;
  (WriteField(record.*Field::member, initial.*Field::member, Field::always, Field::number, writer), ...);
  if constexpr (requires { record.undeclared; }) writer.Raw(record.undeclared);
}

// ---- Reading

template <class Value>
void ReadValue(Value& value, WireReader& reader) {
  if constexpr (std::is_same_v<Value, float>) {
    value = reader.Float();
  } else if constexpr (std::is_same_v<Value, double>) {
    value = reader.Double();
  } else if constexpr (std::is_same_v<Value, bool>) {
    value = reader.Bool();
  } else if constexpr (std::is_same_v<Value, std::string>) {
    value = reader.Bytes();
  } else if constexpr (std::is_class_v<Value>) {
    auto outer = reader.Enter();
    ProtoSerializer::Read(value, reader);
    reader.Leave(outer);
  } else if constexpr (std::is_enum_v<Value>) {
    value = static_cast<Value>(reader.Integer());
    CheckDeclared(value);
  } else {
    value = static_cast<Value>(reader.Integer());
  }
}

inline void ReadValue(Text& text, WireReader& reader) {
  text = reader.Bytes();
}

template <class Record>
void ReadValue(Nested<Record>& record, WireReader& reader) {
  if (!record) reader.Claim(sizeof(Record));
  ReadValue(record.GetOrCreate(), reader);
}

template <class T>
void ReadValue(List<T>& list, WireReader& reader) {
  if constexpr (List<T>::isOfRecords) {
    reader.Claim(sizeof(T));
    ReadValue(*list.Add(), reader);
  } else if constexpr (std::is_same_v<T, std::string>) {
    reader.Claim(sizeof(T));
    list.Add(std::string(reader.Bytes()));
  } else {
    T number;
    if (!reader.isRow()) {
      ReadValue(number, reader);
      list.Add(number);
      return;
    }
    if (!list) list = ProtoModels::Empty;
    auto outer = reader.EnterRow(std::is_same_v<T, double> ? WireForm::Fixed64 : WireForm::Varint);
    while (!reader.atEnd()) {
      ReadValue(number, reader);
      list.Add(number);
    }
    reader.Leave(outer);
  }
}

template <class Record, class... Field>
void ReadFields(Record& record, FieldList<Field...>, WireReader& reader) {
  while (int field = reader.NextField()) {
    bool isDeclared = ((field == Field::number && (ReadValue(record.*Field::member, reader), true)) || ...);
    if (isDeclared) continue;
    std::string_view undeclared = reader.Skip();
    if constexpr (requires { record.undeclared; }) record.undeclared += undeclared;
  }
}

}  // namespace RecordCodec

// Write and Read are never inlined, so that each record is compiled once, in its group's source file.
template <class T>
[[gnu::noinline]] void ProtoSerializer::Write(const T& value, WireWriter& writer) {
  if constexpr (std::is_enum_v<T>) {
    RecordCodec::WriteValue(value, 1, writer);
  } else {
    using Fields = typename T::template Fields<T>;
    static_assert(std::is_final_v<T>, "a derived record would be written as its base");
    static_assert(RecordCodec::AreInOrder(Fields()));
    RecordCodec::WriteFields(value, Fields(), writer);
  }
}

template <class T>
[[gnu::noinline]] void ProtoSerializer::Read(T& value, WireReader& reader) {
  if constexpr (std::is_enum_v<T>)
    RecordCodec::ReadValue(value, reader);
  else
    RecordCodec::ReadFields(value, typename T::template Fields<T>(), reader);
}

template <class T>
KnownType KnownTypeOf() {
  auto make = [] { return AnyValue(std::make_shared<T>()); };
  auto write = [](const void* value, WireWriter& writer) {
    ProtoSerializer::Write(*static_cast<const T*>(value), writer);
  };
  auto read = [](void* value, WireReader& reader) { ProtoSerializer::Read(*static_cast<T*>(value), reader); };
  return {ProtoModels::TypeName<T>(), typeid(T), make, write, read};
}

template <class... T>
std::vector<KnownType> KnownTypesIn(ProtoModels::Types<T...>) {
  return {KnownTypeOf<T>()...};
}

template <class Group>
std::vector<KnownType> KnownTypes() {
  return KnownTypesIn(Group());
}
