#include "game/persistence/WireReader.h"

#include <cstring>

constexpr size_t mostMemory = 64 << 20;
constexpr size_t memoryBesides = 48;  // overhead of the heap and a pointer for each piece
constexpr int mostGroups = 100;       // nested

int WireReader::NextField() {
  if (atEnd() && group_ == 0) return 0;
  field_ = next_;
  ReadHeader();
  if (form_ != WireForm::GroupEnd) return number_;
  if (number_ != group_) throw WireError("a group ends that is not open");
  return 0;
}

void WireReader::ReadHeader() {
  uint64_t header = ReadVarint();
  uint64_t number = header >> 3;
  if (number == 0 || number >= 1 << 29) throw WireError("a field has an impossible number");
  number_ = static_cast<int>(number);
  form_ = static_cast<WireForm>(header & 7);
  if (form_ > WireForm::Fixed32) throw WireError("a field has an unknown form");
}

uint64_t WireReader::ReadVarint() {
  uint64_t value = 0;
  for (int shift = 0; shift < 64; shift += 7) {
    auto byte = static_cast<uint8_t>(*Advance(1));
    if (shift == 63 && byte > 1) break;
    value |= static_cast<uint64_t>(byte & 0x7f) << shift;
    if (byte < 0x80) return value;
  }
  throw WireError("a number has more than 64 bits");
}

template <class Value>
Value WireReader::ReadFixed() {
  Value value;
  std::memcpy(&value, Advance(sizeof value), sizeof value);
  return value;
}

// Moves on by count bytes, and returns the position of the first of them.
const char* WireReader::Advance(uint64_t count) {
  if (count > static_cast<uint64_t>(end_ - next_)) throw WireError("a message ends too early");
  next_ += count;
  return next_ - count;
}

int64_t WireReader::Integer() {
  switch (form_) {
    case WireForm::Varint:
      return static_cast<int64_t>(ReadVarint());
    case WireForm::Fixed32:
      return ReadFixed<int32_t>();
    case WireForm::Fixed64:
      return ReadFixed<int64_t>();
    default:
      throw WireError("a field is not the integer that it should be");
  }
}

bool WireReader::Bool() {
  int64_t value = Integer();
  if (value != 0 && value != 1) throw WireError("a flag is neither 0 nor 1");
  return value == 1;
}

float WireReader::Float() {
  if (form_ == WireForm::Fixed32) return ReadFixed<float>();  // not through a double, which changes some NaNs
  return static_cast<float>(Double());
}

double WireReader::Double() {
  if (form_ == WireForm::Fixed32) return ReadFixed<float>();
  if (form_ == WireForm::Fixed64) return ReadFixed<double>();
  throw WireError("a field is not the fraction that it should be");
}

std::string_view WireReader::Bytes() {
  if (form_ != WireForm::Bytes) throw WireError("a field is not the text or message that it should be");
  uint64_t length = ReadVarint();
  return {Advance(length), length};
}

std::string_view WireReader::Skip() {
  if (form_ == WireForm::GroupStart)
    SkipGroup();
  else
    SkipValue();
  return {field_, next_};
}

void WireReader::SkipValue() {
  if (form_ == WireForm::Bytes)
    Bytes();
  else
    Integer();
}

// Groups can be nested as deeply as the sender likes, so this must not be recursive.
void WireReader::SkipGroup() {
  int open[mostGroups] = {number_};
  for (int groups = 1; groups > 0;) {
    ReadHeader();
    if (form_ == WireForm::GroupStart) {
      if (groups == mostGroups) throw WireError("too many groups lie within each other");
      open[groups++] = number_;
    } else if (form_ == WireForm::GroupEnd) {
      if (number_ != open[--groups]) throw WireError("a group ends that is not open");
    } else {
      SkipValue();
    }
  }
}

WireReader::Outer WireReader::Enter() {
  Outer outer{end_, group_};
  if (form_ == WireForm::GroupStart) {
    group_ = number_;
    return outer;
  }
  std::string_view message = Bytes();
  next_ = message.data();
  end_ = next_ + message.size();
  group_ = 0;
  return outer;
}

void WireReader::Leave(Outer outer) {
  end_ = outer.end;
  group_ = outer.group;
}

WireReader::Outer WireReader::EnterRow(WireForm formOfNumbers) {
  Outer outer = Enter();
  form_ = formOfNumbers;
  return outer;
}

void WireReader::Claim(size_t memory) {
  claimed_ += memory + memoryBesides;
  if (claimed_ > mostMemory) throw WireError("a message asks for too much memory");
}
