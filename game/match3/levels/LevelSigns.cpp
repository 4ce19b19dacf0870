#include "game/match3/levels/LevelSigns.h"

#include <algorithm>
#include <charconv>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "game/match3/kinds/Lists.h"

namespace QvMatch3 {

struct CellValue {
  std::string path;  // "generatorSettings/isGeneratorOn"
  size_t offset;
  const ValueType* type;
  bool isCount;

  template <class Cell>
  auto* In(Cell& cell) const {
    using Byte = std::conditional_t<std::is_const_v<Cell>, const char, char>;
    return reinterpret_cast<Byte*>(&cell) + offset;
  }
  int32_t& CountIn(LevelSigns::Cell& cell) const { return *reinterpret_cast<int32_t*>(In(cell)); }
  int32_t CountIn(const LevelSigns::Cell& cell) const { return *reinterpret_cast<const int32_t*>(In(cell)); }
  bool IsSame(const LevelSigns::Cell& a, const LevelSigns::Cell& b) const {
    return type->Equal(In(a), In(b));
  }
};

namespace {

using Cell = LevelSigns::Cell;

constexpr const char* commonFile = "levels/signs.json";
const Cell fresh;

// All values of a cell except its position, which follows from the grid.
class CellValues {
 public:
  std::vector<CellValue> all;

  CellValues() { cell_.VisitFields(*this); }

  template <class Field>
  void operator()(std::string_view name, Field& field) {
    if constexpr (requires { field.VisitFields(*this); } && !std::is_same_v<Field, IntVector2>) {
      within_ = Concat(name, "/");
      field.VisitFields(*this);
      within_.clear();
    } else if (name != "position") {
      auto offset = reinterpret_cast<char*>(&field) - reinterpret_cast<char*>(&cell_);
      all.push_back({Concat(within_, name), static_cast<size_t>(offset), &ValueTypeOf<Field>(),
                     std::is_same_v<Field, int32_t>});
    }
  }

 private:
  Cell cell_;
  std::string within_;
};

const std::vector<CellValue>& AllValues() {
  static const CellValues values;
  return values.all;
}

std::string LowerCase(std::string_view text) {
  std::string lower(text);
  for (char& letter : lower)
    letter = letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + 32) : letter;
  return lower;
}

// Reads one entry of a sign's definition and removes it, so that only fields of the cell are left.
template <class T>
T Take(Json& meaning, const char* name, T usual, FieldReader& reader) {
  auto found = meaning.find(name);
  if (found == meaning.end()) return usual;
  FieldReader::Step inPart(reader, name);
  ValueTypeOf<T>().Read(&usual, *found, reader);
  meaning.erase(found);
  return usual;
}

// The number behind a sign that counts.
int64_t NumberOf(const LevelSign& sign, const Cell& cell) {
  return int64_t{sign.says[0]->CountIn(cell)} - sign.one + 1;
}

}  // namespace

void LevelSign::LayOver(Cell& laidOver) const {
  if (number == Number::None) {
    for (auto* value : says) value->type->Copy(value->In(laidOver), value->In(cell), Copies());
  } else if (!IsIn(laidOver)) {
    const int32_t none = says[0]->CountIn(fresh);
    says[0]->CountIn(laidOver) = number == Number::Optional && one > none ? one : none + 1;
  }
}

void LevelSign::TakeFrom(Cell& from) const {
  for (auto* value : says) value->type->Copy(value->In(from), value->In(fresh), Copies());
}

bool LevelSign::IsIn(const Cell& looked) const {
  if (number != Number::None) return !says[0]->IsSame(looked, fresh);
  return !says.empty() && std::ranges::all_of(says, [&](auto* value) { return value->IsSame(looked, cell); });
}

void LevelSign::Count(Cell& counted, int steps) const {
  if (number == Number::None) return;
  constexpr int32_t most = 99;
  int32_t& count = says[0]->CountIn(counted);
  count = std::clamp(count + steps, says[0]->CountIn(fresh), most);
}

void LevelSign::CountAs(const Cell& example, Cell& counted) const {
  if (number != Number::None) says[0]->CountIn(counted) = says[0]->CountIn(example);
}

const LevelSigns& LevelSigns::Common() {
  static const LevelSigns common = [] {
    LevelSigns signs;
    FieldReader reader(commonFile);
    try {
      signs.Add(ParseJson(Content::Read(commonFile).value_or("{}")), reader);
    } catch (const std::exception& mistake) {
      reader.Error(mistake.what());
    }
    return signs;
  }();
  return common;
}

std::string_view LevelSigns::NameOf(std::string_view field) const {
  auto counts = [&](auto& sign) {
    return sign.number != LevelSign::Number::None && sign.says[0]->path == field;
  };
  auto sign = std::ranges::find_if(all_, counts);
  return sign == all_.end() ? field : sign->name;
}

void LevelSigns::Add(const Json& signs, FieldReader& reader) {
  if (!signs.is_object()) return reader.Error("expected an object with signs and their meanings");
  for (auto& [text, explained] : signs.items()) {
    FieldReader::Step inSign(reader, text);
    std::erase_if(all_, [&](auto& known) { return known.text == text; });
    if (IsKnown(text)) reader.Error("another sign differs from this one only in upper and lower case");
    if (text.empty() || text.find(' ') != text.npos || (text[0] >= '0' && text[0] <= '9')) {
      reader.Error("a sign can't be empty, contain spaces or start with a digit");
    }
    if (!explained.is_object()) {
      reader.Error("expected an object with the meaning of the sign");
      continue;
    }

    Json meaning = explained;
    LevelSign sign{.text = text};
    sign.name = Take(meaning, "name", sign.name, reader);
    sign.one = Take(meaning, "one", sign.one, reader);
    std::string counted = Take(meaning, "counts", std::string(), reader);
    sign.number = counted.empty() ? LevelSign::Number::Always : LevelSign::Number::Optional;
    if (counted.empty()) counted = Take(meaning, "number", counted, reader);
    ValueTypeOf<Cell>().Read(&sign.cell, meaning, reader);

    if (counted.empty()) {
      sign.number = LevelSign::Number::None;
      sign.says = ValuesOf(sign.cell);
    } else {
      auto value = std::ranges::find(AllValues(), counted, &CellValue::path);
      if (value == AllValues().end() || !value->isCount) {
        reader.Error(Concat("cells have no number called \"", counted, "\""));
        continue;
      }
      sign.says = {&*value};
    }
    all_.push_back(std::move(sign));
  }
}

std::string LevelSigns::Read(std::string_view drawn, Cell& cell) const {
  while (!drawn.empty()) {
    const LevelSign* sign = nullptr;
    for (auto& known : all_) {
      size_t longest = sign ? sign->text.size() : 0;
      if (known.text.size() > longest && drawn.starts_with(known.text)) sign = &known;
    }
    if (!sign) return Concat("there is no sign \"", drawn, "\"");
    drawn.remove_prefix(sign->text.size());

    if (sign->number == LevelSign::Number::None) {
      for (auto* value : sign->says) value->type->Copy(value->In(cell), value->In(sign->cell), Copies());
      continue;
    }
    int32_t number = 1;
    size_t digits = std::min(drawn.find_first_not_of("0123456789"), drawn.size());
    if (digits == 0 && sign->number == LevelSign::Number::Always) {
      return Concat("a number must follow \"", sign->text, "\"");
    }
    auto read = std::from_chars(drawn.data(), drawn.data() + digits, number);
    if (read.ec == std::errc::result_out_of_range) {
      return Concat("the number after \"", sign->text, "\" is too large");
    }
    drawn.remove_prefix(digits);
    sign->says[0]->CountIn(cell) = sign->one + (number - 1);
  }
  return {};
}

std::string LevelSigns::Draw(const Cell& cell) {
  Values untold = ValuesOf(cell);
  if (untold.empty()) return ".";

  std::vector<size_t> used;
  while (!untold.empty()) {
    size_t best = BestFor(cell, untold);
    if (best == all_.size()) best = Make(cell, untold);
    used.push_back(best);
    std::erase_if(untold, [&](auto* value) { return Contains(all_[best].says, value); });
  }
  std::ranges::sort(used);  // in the order of their definition

  std::string drawn;
  for (size_t i : used) {
    const LevelSign& sign = all_[i];
    drawn += sign.text;
    if (sign.number == LevelSign::Number::None) continue;
    int64_t number = NumberOf(sign, cell);
    if (number != 1 || sign.number == LevelSign::Number::Always) drawn += Concat(number);
  }

  // The end of one sign and the start of the next may look like a third.
  Cell read;
  if (Read(drawn, read).empty() && AreSame(read, cell)) return drawn;
  return all_[Make(cell, ValuesOf(cell))].text;
}

void LevelSigns::WriteNew(Json& signs) const {
  for (auto& sign : all_) {
    if (Contains(new_, sign.text)) ValueTypeOf<Cell>().Write(&sign.cell, signs[sign.text]);
  }
}

bool LevelSigns::AreSame(const Cell& a, const Cell& b) {
  return std::ranges::all_of(AllValues(), [&](auto& value) { return value.IsSame(a, b); });
}

LevelSigns::Values LevelSigns::ValuesOf(const Cell& cell) {
  Values values;
  for (auto& value : AllValues()) {
    if (!value.IsSame(cell, fresh)) values.push_back(&value);
  }
  return values;
}

// The sign that describes the most remaining values, and none that the cell doesn't have.
size_t LevelSigns::BestFor(const Cell& cell, const Values& untold) const {
  size_t best = all_.size();
  std::ptrdiff_t most = 0;
  for (size_t i = 0; i < all_.size(); ++i) {
    const LevelSign& sign = all_[i];
    auto isSo = [&](auto* value) { return value->IsSame(sign.cell, cell); };
    bool fits = sign.number == LevelSign::Number::None ? std::ranges::all_of(sign.says, isSo)
                                                       : NumberOf(sign, cell) >= 0;
    if (!fits) continue;
    auto told = std::ranges::count_if(sign.says, [&](auto* value) { return Contains(untold, value); });
    if (told > most) best = i, most = told;
  }
  return best;
}

size_t LevelSigns::Make(const Cell& cell, const Values& values) {
  int number = 1;
  while (IsKnown(Concat("?", number))) ++number;
  LevelSign& sign = all_.emplace_back();
  sign.text = Concat("?", number);
  for (auto* value : values) value->type->Copy(value->In(sign.cell), value->In(cell), Copies());
  sign.says = values;
  new_.push_back(sign.text);
  return all_.size() - 1;
}

bool LevelSigns::IsKnown(std::string_view text) const {
  return std::ranges::any_of(all_, [&](auto& known) { return LowerCase(known.text) == LowerCase(text); });
}

}  // namespace QvMatch3
