#include "engine/base/ValueTypes.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <limits>
#include <utility>

#include "engine/base/Json.h"

namespace engine::detail {
namespace {

template <class Integer>
void ReadInteger(Integer& value, const Json& stored, FieldReader& reader) {
  if (!stored.is_number_integer()) return reader.Error("expected a whole number");
  bool fits = stored.is_number_unsigned() ? std::in_range<Integer>(stored.get<uint64_t>())
                                          : std::in_range<Integer>(stored.get<int64_t>());
  if (!fits) return reader.Error("the number is too large");
  value = stored.get<Integer>();
}

// False for anything but a number of single precision.
bool ReadFloat(float& value, const Json& stored) {
  if (!stored.is_number()) return false;
  auto number = stored.get<float>();
  if (!std::isfinite(number)) return false;
  value = number;
  return true;
}

void ReadFloats(float* values, int count, const Json& stored, FieldReader& reader) {
  float numbers[4];
  bool fits = stored.is_array() && static_cast<int>(stored.size()) == count;
  for (int i = 0; fits && i < count; ++i) fits = ReadFloat(numbers[i], stored[i]);
  if (!fits) return reader.Error(Concat("expected a list of ", count, " numbers"));
  std::copy_n(numbers, count, values);
}

// Written with the digits of single precision: 0.1, not 0.10000000149. JSON has no infinity, so the largest
// number is written instead.
Json Number(float value) {
  constexpr float largest = std::numeric_limits<float>::max();
  return Json::parse(Concat(std::clamp(value, -largest, largest)));
}

Json Numbers(const float* values, int count) {
  Json list = Json::array();
  for (int i = 0; i < count; ++i) list.push_back(Number(values[i]));
  return list;
}

// "#RRGGBB" or "#RRGGBBAA"
bool ReadHexColor(Color& color, const std::string& text) {
  if (text.size() != 7 && text.size() != 9) return false;
  if (text[0] != '#' || text.find_first_not_of("0123456789abcdefABCDEF", 1) != std::string::npos)
    return false;
  auto part = [&](size_t at) { return static_cast<float>(std::stoi(text.substr(at, 2), nullptr, 16)) / 255; };
  color = {part(1), part(3), part(5), text.size() == 9 ? part(7) : 1};
  return true;
}

constexpr float step = std::numeric_limits<float>::infinity();

}  // namespace

template <>
void ReadPlain(bool& value, const Json& stored, FieldReader& reader) {
  if (!stored.is_boolean()) return reader.Error("expected true or false");
  value = stored.get<bool>();
}

template <>
void ReadPlain(std::vector<bool>& value, const Json& stored, FieldReader& reader) {
  if (!stored.is_array() || !std::ranges::all_of(stored, &Json::is_boolean)) {
    return reader.Error("expected a list of true and false");
  }
  value = stored.get<std::vector<bool>>();
}

template <>
void ReadPlain(int32_t& value, const Json& stored, FieldReader& reader) {
  ReadInteger(value, stored, reader);
}

template <>
void ReadPlain(int64_t& value, const Json& stored, FieldReader& reader) {
  ReadInteger(value, stored, reader);
}

template <>
void ReadPlain(float& value, const Json& stored, FieldReader& reader) {
  if (!ReadFloat(value, stored)) reader.Error("expected a number");
}

template <>
void ReadPlain(std::string& value, const Json& stored, FieldReader& reader) {
  if (!stored.is_string()) return reader.Error("expected a text");
  value = stored.get<std::string>();
}

template <>
void ReadPlain(Vector2& value, const Json& stored, FieldReader& reader) {
  ReadFloats(&value.x, 2, stored, reader);
}

template <>
void ReadPlain(Vector3& value, const Json& stored, FieldReader& reader) {
  ReadFloats(&value.x, 3, stored, reader);
}

template <>
void ReadPlain(Vector4& value, const Json& stored, FieldReader& reader) {
  ReadFloats(&value.x, 4, stored, reader);
}

template <>
void ReadPlain(Color& value, const Json& stored, FieldReader& reader) {
  if (stored.is_string() && ReadHexColor(value, stored.get<std::string>())) return;
  if (stored.is_array()) return ReadFloats(&value.r, 4, stored, reader);
  reader.Error("expected a colour, as \"#RRGGBB\", \"#RRGGBBAA\" or four numbers");
}

// A list of keys: [time, value], [time, value, slope] or [time, value, slope before, slope after].
// A key without slopes is passed smoothly, so two such keys make a straight line. The slope "step" holds the
// value until the next key.
template <>
void ReadPlain(Curve& value, const Json& stored, FieldReader& reader) {
  if (stored.is_null()) {
    value = {};
    return;
  }
  if (!stored.is_array()) return reader.Error("expected a list of keys, or null for no curve");

  std::vector<Curve::Key> keys;
  std::vector<size_t> smooth;
  for (const Json& entry : stored) {
    float numbers[4]{};
    bool right = entry.is_array() && entry.size() >= 2 && entry.size() <= 4;
    for (size_t i = 0; right && i < entry.size(); ++i) {
      if (i > 1 && entry[i] == "step") {
        numbers[i] = step;
      } else {
        right = ReadFloat(numbers[i], entry[i]);
      }
    }
    if (!right) return reader.Error("a key has 2 to 4 numbers");
    if (!keys.empty() && numbers[0] <= keys.back().time)
      return reader.Error("the times of the keys must increase");
    if (entry.size() == 2) smooth.push_back(keys.size());
    keys.push_back({numbers[0], numbers[1], numbers[2], entry.size() > 3 ? numbers[3] : numbers[2]});
  }
  for (size_t i : smooth) {
    if (keys.size() < 2) break;
    const auto &before = keys[i ? i - 1 : 0], &after = keys[std::min(i + 1, keys.size() - 1)];
    keys[i].in = keys[i].out = (after.value - before.value) / (after.time - before.time);
  }
  value.keys = std::move(keys);
}

template <>
void WritePlain(const bool& value, Json& stored) {
  stored = value;
}

template <>
void WritePlain(const std::vector<bool>& value, Json& stored) {
  stored = value;
}

template <>
void WritePlain(const int32_t& value, Json& stored) {
  stored = value;
}

template <>
void WritePlain(const int64_t& value, Json& stored) {
  stored = value;
}

template <>
void WritePlain(const float& value, Json& stored) {
  stored = Number(value);
}

template <>
void WritePlain(const std::string& value, Json& stored) {
  stored = value;
}

template <>
void WritePlain(const Vector2& value, Json& stored) {
  stored = Numbers(&value.x, 2);
}

template <>
void WritePlain(const Vector3& value, Json& stored) {
  stored = Numbers(&value.x, 3);
}

template <>
void WritePlain(const Vector4& value, Json& stored) {
  stored = Numbers(&value.x, 4);
}

template <>
void WritePlain(const Color& value, Json& stored) {
  stored = Numbers(&value.r, 4);
}

template <>
void WritePlain(const Curve& value, Json& stored) {
  if (!value) return;
  auto slope = [](float s) { return std::isinf(s) ? Json("step") : Number(s); };
  stored = Json::array();
  for (auto& key : value.keys) {
    Json& written = stored.emplace_back(Json::array({Number(key.time), Number(key.value), slope(key.in)}));
    if (key.out != key.in) written.push_back(slope(key.out));
  }
}

void EnumType::Read(void* value, const Json& stored, FieldReader& reader) const {
  auto declared = [&](size_t i) { return i < names_.size() && !names_[i].empty(); };
  size_t number = names_.size();
  if (stored.is_string()) {
    auto& name = stored.get_ref<const std::string&>();
    for (number = 0; number < names_.size() && (names_[number].empty() || names_[number] != name);) ++number;
  } else if (stored.is_number_integer() && stored.get<int64_t>() >= 0) {
    number = stored.get<size_t>();
  }
  if (!declared(number)) {
    std::string known;
    for (auto name : names_) {
      if (!name.empty()) known.append(known.empty() ? "" : ", ").append(name);
    }
    return reader.Error(Concat("expected one of ", known));
  }
  std::memcpy(value, &number, size_);  // little-endian, like every machine that the game runs on
}

void EnumType::Write(const void* value, const void*, Json& stored) const {
  size_t number = 0;
  std::memcpy(&number, value, size_);
  bool declared = number < names_.size() && !names_[number].empty();
  stored = declared ? Json(names_[number]) : Json(number);
}

void EnumType::Copy(void* to, const void* from, const Copies&) const {
  std::memcpy(to, from, size_);
}

bool EnumType::Equal(const void* a, const void* b) const {
  return std::memcmp(a, b, size_) == 0;
}

void ListType::Read(void* list, const Json& stored, FieldReader& reader) const {
  if (!stored.is_array()) return reader.Error("expected a list");
  Resize(list, stored.size());
  for (size_t i = 0; i < stored.size(); ++i) {
    FieldReader::Step step(reader, Concat(i));
    element_.Read(At(list, i), stored[i], reader);
  }
}

void ListType::Write(const void* list, const void*, Json& stored) const {
  stored = Json::array();
  for (size_t i = 0; i < Size(list); ++i) {
    element_.Write(At(const_cast<void*>(list), i), stored.emplace_back(nullptr));
  }
}

void ListType::Copy(void* to, const void* from, const Copies& copies) const {
  Resize(to, Size(from));
  for (size_t i = 0; i < Size(from); ++i) element_.Copy(At(to, i), At(const_cast<void*>(from), i), copies);
}

bool ListType::Equal(const void* a, const void* b) const {
  if (Size(a) != Size(b)) return false;
  for (size_t i = 0; i < Size(a); ++i) {
    if (!element_.Equal(At(const_cast<void*>(a), i), At(const_cast<void*>(b), i))) return false;
  }
  return true;
}

bool IsNull(const Json& stored) {
  return stored.is_null();
}

std::optional<std::string> ReadName(const Json& stored, FieldReader& reader) {
  if (stored.is_string()) return stored.get<std::string>();
  if (!stored.is_null()) reader.Error("expected a name, or null for none");
  return {};
}

}  // namespace engine::detail
