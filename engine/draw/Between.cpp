#include "engine/draw/Between.h"

#include "engine/base/Json.h"

namespace engine {
namespace {

template <class T>
bool ReadTwo(T& first, T& second, const Json& stored, FieldReader& reader) {
  bool two = stored.is_array() && stored.size() == 2;
  ValueTypeOf<T>().Read(&first, two ? stored[0] : stored, reader);
  if (two) {
    ValueTypeOf<T>().Read(&second, stored[1], reader);
  } else {
    second = first;
  }
  return two;
}

template <class T>
void WriteTwo(const T& first, const T& second, bool two, Json& stored) {
  if (!two) return ValueTypeOf<T>().Write(&second, stored);
  stored = {nullptr, nullptr};
  ValueTypeOf<T>().Write(&first, stored[0]);
  ValueTypeOf<T>().Write(&second, stored[1]);
}

}  // namespace

void Between::ReadStored(const Json& stored, FieldReader& reader) {
  ReadTwo(from, to, stored, reader);
}
void Between::WriteStored(Json& stored) const {
  WriteTwo(from, to, from != to, stored);
}

void ColorBetween::ReadStored(const Json& stored, FieldReader& reader) {
  isRandom = ReadTwo(min, max, stored, reader);
}
void ColorBetween::WriteStored(Json& stored) const {
  WriteTwo(min, max, isRandom, stored);
}

}  // namespace engine
