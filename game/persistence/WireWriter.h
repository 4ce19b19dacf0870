// Writes a message field by field.
#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>

#include "game/persistence/Wire.h"

class WireWriter {
 public:
  void Varint(int field, uint64_t value) { SetEnd(PutVarint(PutHeader(field, WireForm::Varint), value)); }
  void Fixed32(int field, uint32_t value) { SetEnd(PutFixed(PutHeader(field, WireForm::Fixed32), value)); }
  void Fixed64(int field, uint64_t value) { SetEnd(PutFixed(PutHeader(field, WireForm::Fixed64), value)); }
  void Bytes(int field, std::string_view value);

  // Writes complete fields, as returned by WireReader::Skip.
  void Raw(std::string_view fields);

  // Begin starts a field that is itself a message, and End finishes it. End takes the result of Begin.
  size_t Begin(int field);
  void End(size_t start);

  std::string_view bytes() const { return {buffer_.data(), size_}; }

 private:
  static constexpr size_t longestVarint = 10;

  // Returns the position of the next byte, with space for count bytes.
  char* Space(size_t count) {
    if (buffer_.size() - size_ < count) Grow(count);
    return buffer_.data() + size_;
  }
  void Grow(size_t count);
  void SetEnd(const char* end) { size_ = static_cast<size_t>(end - buffer_.data()); }

  // These return the position after the bytes they wrote. PutHeader leaves space for any number after the
  // header.
  char* PutHeader(int field, WireForm form) {
    return PutVarint(Space(2 * longestVarint),
                     static_cast<uint64_t>(field) << 3 | static_cast<uint64_t>(form));
  }
  static char* PutVarint(char* to, uint64_t value) {
    for (; value >= 0x80; value >>= 7) *to++ = static_cast<char>(value | 0x80);
    *to++ = static_cast<char>(value);
    return to;
  }
  template <class Value>
  static char* PutFixed(char* to, Value value) {
    std::memcpy(to, &value, sizeof value);
    return to + sizeof value;
  }

  std::string buffer_;  // mostly larger than the message
  size_t size_ = 0;     // of the message
};
