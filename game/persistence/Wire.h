// The encoding of stored documents and server messages. A message is a row of fields. Each has a header,
// which holds its number and the form of its value, and then the value.
#pragma once

#include <bit>
#include <stdexcept>

static_assert(std::endian::native == std::endian::little, "fixed values are copied as they are");

enum class WireForm {
  Varint,   // seven bits in a byte, the lowest first, for as long as the eighth is set
  Fixed64,  // eight bytes, the lowest first
  Bytes,    // a length and so many bytes: a text, a message, or a row of numbers
  GroupStart,
  GroupEnd,
  Fixed32,
};

// A message cannot be read or a record not be written. What came of it until then is of no use.
class WireError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};
