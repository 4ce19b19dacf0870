#include "engine/base/ValueTypes.h"

#include <cstring>
#include <limits>

#include "engine/base/Json.h"

namespace engine::detail {
namespace {

template <class Integer>
bool ReadInteger(Integer& value, const Json& stored, FieldReader& reader) {
  if (!stored.is_number_integer()) {
    reader.Error("expected a whole number");
    return false;
  }
  auto number = stored.get<int64_t>();
  if (number < std::numeric_limits<Integer>::min() || number > std::numeric_limits<Integer>::max()) {
    reader.Error("the number is too large");
    return false;
  }
  value = static_cast<Integer>(number);
  return true;
}

bool ReadFloats(float* values, int count, const Json& stored, FieldReader& reader) {
  bool fits = stored.is_array() && static_cast<int>(stored.size()) == count;
  for (int i = 0; fits && i < count; ++i) fits = stored[i].is_number();
  if (!fits) {
    reader.Error(Concat("expected a list of ", count, " numbers"));
    return false;
  }
  for (int i = 0; i < count; ++i) values[i] = stored[i].get<float>();
  return true;
}

// Single precision, written so that people see 0.1 and not 0.10000000149.
Json Number(float value) { return Json::parse(Concat(value)); }

Json Numbers(const float* values, int count) {
  Json list = Json::array();
  for (int i = 0; i < count; ++i) list.push_back(Number(values[i]));
  return list;
}

// "#RRGGBB" or "#RRGGBBAA"
bool ReadHexColor(Color& color, const std::string& text) {
  if (text.size() != 7 && text.size() != 9) return false;
  if (text[0] != '#' || text.find_first_not_of("0123456789abcdefABCDEF", 1) != std::string::npos) return false;
  auto part = [&](size_t at) { return static_cast<float>(std::stoi(text.substr(at, 2), nullptr, 16)) / 255; };
  color = {part(1), part(3), part(5), text.size() == 9 ? part(7) : 1};
  return true;
}

constexpr float step = std::numeric_limits<float>::infinity();

}  // namespace

template <>
bool ReadPlain(bool& value, const Json& stored, FieldReader& reader) {
  if (!stored.is_boolean()) {
    reader.Error("expected true or false");
    return false;
  }
  value = stored.get<bool>();
  return true;
}

template <>
bool ReadPlain(int32_t& value, const Json& stored, FieldReader& reader) {
  return ReadInteger(value, stored, reader);
}

template <>
bool ReadPlain(int64_t& value, const Json& stored, FieldReader& reader) {
  return ReadInteger(value, stored, reader);
}

template <>
bool ReadPlain(float& value, const Json& stored, FieldReader& reader) {
  if (!stored.is_number()) {
    reader.Error("expected a number");
    return false;
  }
  value = stored.get<float>();
  return true;
}

template <>
bool ReadPlain(std::string& value, const Json& stored, FieldReader& reader) {
  if (!stored.is_string()) {
    reader.Error("expected a text");
    return false;
  }
  value = stored.get<std::string>();
  return true;
}

template <>
bool ReadPlain(Vector2& value, const Json& stored, FieldReader& reader) {
  return ReadFloats(&value.x, 2, stored, reader);
}

template <>
bool ReadPlain(Vector3& value, const Json& stored, FieldReader& reader) {
  return ReadFloats(&value.x, 3, stored, reader);
}

template <>
bool ReadPlain(Vector4& value, const Json& stored, FieldReader& reader) {
  return ReadFloats(&value.x, 4, stored, reader);
}

template <>
bool ReadPlain(Color& value, const Json& stored, FieldReader& reader) {
  if (stored.is_string() && ReadHexColor(value, stored.get<std::string>())) return true;
  if (stored.is_array()) return ReadFloats(&value.r, 4, stored, reader);
  reader.Error("expected a colour, as \"#RRGGBB\", \"#RRGGBBAA\" or four numbers");
  return false;
}

// A list of keys: [time, value], [time, value, slope] or [time, value, slope before, slope after].
// A key without slopes is passed smoothly, so two such keys make a straight line. The slope "step" holds the
// value until the next key.
template <>
bool ReadPlain(Curve& value, const Json& stored, FieldReader& reader) {
  Curve curve;
  auto wrong = [&](std::string_view what) {
    reader.Error(what);
    return false;
  };
  if (stored.is_null()) {
    value = {};
    return true;
  }
  if (!stored.is_array()) return wrong("expected a list of keys, or null for no curve");

  std::vector<size_t> smooth;
  for (const Json& entry : stored) {
    if (!entry.is_array() || entry.size() < 2 || entry.size() > 4) return wrong("a key has 2 to 4 numbers");
    float numbers[4];
    for (size_t i = 0; i < entry.size(); ++i) {
      if (i > 1 && entry[i] == "step") {
        numbers[i] = step;
      } else if (entry[i].is_number()) {
        numbers[i] = entry[i].get<float>();
      } else {
        return wrong("a key has 2 to 4 numbers");
      }
    }
    if (!curve.keys.empty() && numbers[0] <= curve.keys.back().time) return wrong("keys go forward in time");
    if (entry.size() == 2) smooth.push_back(curve.keys.size());
    float in = entry.size() > 2 ? numbers[2] : 0, out = entry.size() > 3 ? numbers[3] : in;
    curve.keys.push_back({numbers[0], numbers[1], in, out});
  }
  for (size_t i : smooth) {
    if (curve.keys.size() < 2) break;
    auto& before = curve.keys[i ? i - 1 : 0];
    auto& after = curve.keys[std::min(i + 1, curve.keys.size() - 1)];
    curve.keys[i].in = curve.keys[i].out = (after.value - before.value) / (after.time - before.time);
  }
  value = std::move(curve);
  return true;
}

template <>
void WritePlain(const bool& value, Json& stored) {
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
  auto slope = [](float s) { return s == step ? Json("step") : Number(s); };
  stored = Json::array();
  for (auto& key : value.keys) {
    stored.push_back(Json::array({Number(key.time), Number(key.value), slope(key.in), slope(key.out)}));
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

void EnumType::Write(const void* value, Json& stored) const {
  size_t number = 0;
  std::memcpy(&number, value, size_);
  bool declared = number < names_.size() && !names_[number].empty();
  stored = declared ? Json(names_[number]) : Json(number);
}

void EnumType::Copy(void* to, const void* from, const Copies&) const { std::memcpy(to, from, size_); }

bool EnumType::Equal(const void* a, const void* b) const { return std::memcmp(a, b, size_) == 0; }

void ListType::Read(void* list, const Json& stored, FieldReader& reader) const {
  if (!stored.is_array()) return reader.Error("expected a list");
  Resize(list, stored.size());
  for (size_t i = 0; i < stored.size(); ++i) {
    FieldReader::Step step(reader, Concat(i));
    element_.Read(At(list, i), stored[i], reader);
  }
}

void ListType::Write(const void* list, Json& stored) const {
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

bool IsNull(const Json& stored) { return stored.is_null(); }

std::optional<std::string> ReadName(const Json& stored, FieldReader& reader) {
  if (stored.is_string()) return stored.get<std::string>();
  if (!stored.is_null()) reader.Error("expected a name, or null for none");
  return {};
}

}  // namespace engine::detail
