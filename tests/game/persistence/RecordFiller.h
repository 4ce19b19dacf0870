// Fills records with whatever their fields can hold: numbers at the edge of their type, texts and lists that
// are missing, empty or long. The same seed gives the same record.
#pragma once

#include <random>

#include "game/models/Record.h"
#include "game/persistence/ProtoSerializer.h"

class RecordFiller {
 public:
  explicit RecordFiller(uint32_t seed) : random_(seed) {}

  template <class Record>
  void Fill(Record& record) {
    ++depth_;
    FillFields(record, typename Record::template Fields<Record>());
    if constexpr (requires { record.undeclared; }) record.undeclared = Below(2) ? "" : "\xf8\x7f\x05";
    --depth_;
  }

 private:
  template <class Record, class... Field>
  void FillFields(Record& record, ProtoModels::FieldList<Field...>) {
    (FillField(record, record.*Field::member, Field::number), ...);
  }

  template <class Record, class T>
  void FillField(Record&, T& value, int) {
    if constexpr (std::is_enum_v<T>)
      value = static_cast<T>(Below(static_cast<int>(T::Last) + 1));
    else
      FillValue(value);
  }

  template <class Record, class T>
  void FillField(Record& record, ProtoModels::Nested<T>& inner, int number) {
    if (Below(depth_ + 1) > 1) return;
    AddEmpty(record, number);
    Fill(*inner);
  }

  template <class Record, class T>
  void FillField(Record& record, ProtoModels::List<T>& list, int number) {
    for (int more = Below(4) / depth_; more > 0; --more) {
      if constexpr (ProtoModels::List<T>::isOfRecords) {
        AddEmpty(record, number);
        Fill(*list.back());
      } else {
        T value;
        FillField(record, value, number);
        list.Add(value);
      }
    }
  }

  // Has the codec make the inner record. Constructors for all records would take half a minute to compile
  // here.
  template <class Record>
  void AddEmpty(Record& record, int number) {
    WireWriter writer;
    writer.Bytes(number, "");
    WireReader reader(writer.bytes());
    ProtoSerializer::Read(record, reader);
  }

  void FillValue(int32_t& value);
  void FillValue(int64_t& value);
  void FillValue(bool& value);
  void FillValue(float& value);
  void FillValue(double& value);
  void FillValue(std::string& text);
  void FillValue(ProtoModels::Text& text);

  int Below(int end) { return static_cast<int>(random_() % static_cast<uint32_t>(end)); }
  template <class T>
  T OneOf(std::initializer_list<T> values) {
    return values.begin()[Below(static_cast<int>(values.size()))];
  }

  std::mt19937 random_;
  int depth_ = 0;  // of the record that is being filled: deeper ones hold less
};
