// Reads a message field by field. The bytes may come from anywhere: whatever they are, reading them ends in
// values or in a WireError, and takes no more memory than a document should.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

#include "game/persistence/Wire.h"

class WireReader {
 public:
  explicit WireReader(std::string_view message) : next_(message.data()), end_(next_ + message.size()) {}

  // Goes to the next field of the current message and gives its number: 0 at the end. The field before it
  // must have been read or skipped.
  int NextField();

  // The value of the current field. Each takes every form that can hold such a value.
  int64_t Integer();
  bool Bool();
  float Float();
  double Double();
  std::string_view Bytes();

  // All bytes of the current field, with its header.
  std::string_view Skip();

  // Into the current field, which is a message, and out again at its end. Leave takes what Enter gave.
  struct Outer {
    const char* end;
    int group;
  };
  Outer Enter();
  void Leave(Outer outer);

  // Into the current field, which is a row of numbers without headers. Until atEnd, each of them is the value
  // of the current field in turn.
  bool isRow() const { return form_ == WireForm::Bytes; }
  Outer EnterRow(WireForm formOfNumbers);
  bool atEnd() const { return next_ == end_; }

  // To be told before a record or text is made: two bytes of a message can ask for a kilobyte of memory.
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
  int group_ = 0;    // the current message is the group of this number, and 0 when it has a length instead

  const char* field_ = nullptr;  // the current field, from its header on
  int number_ = 0;
  WireForm form_ = WireForm::Varint;

  size_t claimed_ = 0;
};
