#include "game/persistence/WireWriter.h"

#include <algorithm>

void WireWriter::Bytes(int field, std::string_view value) {
  SetEnd(PutVarint(PutHeader(field, WireForm::Bytes), value.size()));
  Raw(value);
}

void WireWriter::Raw(std::string_view fields) {
  std::ranges::copy(fields, Space(fields.size()));
  size_ += fields.size();
}

// The length of the inner message is not known yet. One byte is reserved for it, which is usually enough.
size_t WireWriter::Begin(int field) {
  SetEnd(PutHeader(field, WireForm::Bytes) + 1);
  return size_;
}

void WireWriter::End(size_t start) {
  size_t length = size_ - start;
  char lengthBytes[longestVarint];
  auto more = static_cast<size_t>(PutVarint(lengthBytes, length) - lengthBytes) - 1;
  if (more > 0) {
    Space(more);
    char* message = buffer_.data() + start;
    std::memmove(message + more, message, length);
    size_ += more;
  }
  std::copy_n(lengthBytes, more + 1, buffer_.data() + start - 1);
}

void WireWriter::Grow(size_t count) {
  buffer_.resize(std::max(2 * buffer_.size(), size_ + count));
}
