// Reads a message field by field. The bytes may come from anywhere. Whatever they contain, reading them
// yields values or throws a WireError, and takes no more memory than a document should.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

#include "game/persistence/Wire.h"

class WireReader {
 public:
  explicit WireReader(std::string_view message) : next_(message.data()), end_(next_ + message.size()) {}

  // Moves to the next field of the current message and returns its number, or 0 at the end. The previous
  // field must have been read or skipped.
  int NextField();

  // The value of the current field. Each function accepts every form that can hold such a value.
  int64_t Integer();
  bool Bool();
  float Float();
  double Double();
  std::string_view Bytes();

  // Skips the current field, and returns all its bytes, including the header.
  std::string_view Skip();

  // Enter steps into the current field, which must be a message. Leave steps out again at its end, and takes
  // the result of Enter.
  struct Outer {
    const char* end;
    int group;
  };
  Outer Enter();
  void Leave(Outer outer);

  // EnterRow steps into the current field, which must be a row of numbers without headers. Until atEnd, read
  // each number like the value of a field.
  bool isRow() const { return form_ == WireForm::Bytes; }
  Outer EnterRow(WireForm formOfNumbers);
  bool atEnd() const { return next_ == end_; }

  // Call this before creating a record or text. Two bytes of a message can ask for a kilobyte of memory, so
  // the total is limited.
  void Claim(size_t memory);

 private:
  void ReadHeader();
  uint64_t ReadVarint();
  template <class Value>
  Value ReadFixed();
  const char* Advance(uint64_t count);
  void SkipValue();
  void SkipGroup();

  const char* next_;
  const char* end_;  // of the current message
  int group_ = 0;    // the number of the current message if it is a group, 0 if it has a length

  const char* field_ = nullptr;  // the current field, from its header on
  int number_ = 0;
  WireForm form_ = WireForm::Varint;

  size_t claimed_ = 0;
};
