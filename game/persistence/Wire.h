// The encoding of stored documents and server messages. A message is a sequence of fields. Each field is a
// header, which holds its number and the form of its value, followed by the value.
#pragma once

#include <bit>
#include <stdexcept>

static_assert(std::endian::native == std::endian::little, "fixed values are copied as they are");

enum class WireForm {
  Varint,   // seven bits per byte, lowest first; the eighth bit is set if more follow
  Fixed64,  // eight bytes, lowest first
  Bytes,    // a length and that many bytes: a text, a message, or a row of numbers
  GroupStart,
  GroupEnd,
  Fixed32,
};

// Thrown when a message can't be read or a record can't be written. Any partial result must be discarded.
class WireError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};
