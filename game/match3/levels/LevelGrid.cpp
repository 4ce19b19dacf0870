#include "game/match3/levels/LevelGrid.h"

#include <algorithm>
#include <charconv>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace QvMatch3 {
namespace {

using Slot = LevelDefinition::SlotDefinition;

const RecordType& TypeOfLevel() {
  static const RecordType type = [] {
    LevelDefinition defaults;
    return RecordType::Of(defaults);
  }();
  return type;
}

const ValueType& TypeOfSlot() {
  return ValueTypeOf<Slot>();
}

// The values of a cell that differ from the defaults, however deep they lie, each by its path.
Json ValuesOf(Slot slot) {
  slot.position = {};  // the grid tells it
  Json stored;
  TypeOfSlot().Write(&slot, stored);
  return stored.empty() ? Json::object() : stored.flatten();
}

struct Sign {
  std::string text;
  Json meaning;  // fields of a cell, or the name of one that takes the number behind the sign
  Json values;   // what it makes of a fresh cell

  bool takesNumber() const { return meaning.is_string(); }
  Json Fields(int number) const {
    return takesNumber() ? Json::object({{meaning.get<std::string>(), number}}) : meaning;
  }
};

class Signs {
 public:
  Json own = Json::object();  // those that were made to draw what the others could not

  void Add(const Json& signs, FieldReader& reader) {
    for (auto& [text, meaning] : signs.items()) {
      FieldReader::Step inSign(reader, text);
      std::erase_if(signs_, [&](auto& known) { return known.text == text; });
      Sign& sign = signs_.emplace_back(text, meaning);
      Slot slot;
      TypeOfSlot().Read(&slot, sign.Fields(1), reader);
      sign.values = ValuesOf(slot);
    }
  }

  // Lays what the signs stand for over a fresh cell.
  void Read(std::string_view drawn, Slot& slot, FieldReader& reader) const {
    while (!drawn.empty()) {
      const Sign* sign = nullptr;
      for (auto& known : signs_) {
        size_t longest = sign ? sign->text.size() : 0;
        if (known.text.size() > longest && drawn.starts_with(known.text)) sign = &known;
      }
      if (!sign) return reader.Error(Concat("there is no sign \"", drawn, "\""));
      drawn.remove_prefix(sign->text.size());
      int number = 1;
      if (sign->takesNumber()) {
        auto end = std::from_chars(drawn.data(), drawn.data() + drawn.size(), number).ptr;
        drawn.remove_prefix(static_cast<size_t>(end - drawn.data()));
      }
      TypeOfSlot().Read(&slot, sign->Fields(number), reader);
    }
  }

  // In as few signs as do: always the one that tells most of what is still untold.
  std::string Draw(const Slot& slot) {
    const Json values = ValuesOf(slot);
    if (values.empty()) return ".";

    Json untold = values;
    std::vector<const Sign*> used;
    while (!untold.empty()) {
      const Sign* best = nullptr;
      size_t most = 0;
      for (auto& sign : signs_) {
        size_t told = Tells(sign, values, untold);
        if (told > most) best = &sign, most = told;
      }
      if (!best) {
        MakeSign(untold);
        return Draw(slot);
      }
      used.push_back(best);
      for (auto& [path, value] : best->values.items()) untold.erase(path);
    }

    std::ranges::sort(used);  // in the order in which they are explained
    std::string drawn;
    for (auto* sign : used) {
      drawn += sign->text;
      if (!sign->takesNumber()) continue;
      if (auto& number = values.at(sign->values.begin().key()); number != 1) drawn += number.dump();
    }
    return drawn;
  }

 private:
  std::vector<Sign> signs_;

  // How much of what is untold the sign tells; nothing when it also says what is not so.
  static size_t Tells(const Sign& sign, const Json& values, const Json& untold) {
    size_t told = 0;
    for (auto& [path, value] : sign.values.items()) {
      auto wanted = values.find(path);
      if (wanted == values.end() || (!sign.takesNumber() && *wanted != value)) return 0;
      if (untold.contains(path)) ++told;
    }
    return told;
  }

  // One more sign for these values: a free letter, from the name of the field if that can be.
  void MakeSign(const Json& values) {
    const std::string& path = values.begin().key();
    std::string letters =
        path.substr(path.rfind('/') + 1) + "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    auto isFree = [&](char letter) {
      return std::ranges::none_of(signs_, [&](auto& sign) { return sign.text[0] == letter; });
    };
    auto letter = std::ranges::find_if(letters, isFree);
    std::string text = letter == letters.end() ? Concat("'", signs_.size(), "'") : std::string(1, *letter);
    own[text] = values.unflatten();
    FieldReader reader("signs");
    Add(Json::object({{text, own[text]}}), reader);
  }
};

std::string FileOf(std::string_view level) {
  return Concat("levels/", level, ".json");
}

Json Parse(std::string_view text, FieldReader& reader) {
  try {
    return ParseJson(text);
  } catch (const std::exception& mistake) {
    reader.Error(mistake.what());
    return Json::object();
  }
}

// The signs that every level understands.
const Signs& CommonSigns() {
  static Static<std::optional<Signs>> common;
  if (!*common) {
    std::string file = FileOf("signs");
    FieldReader reader(file);
    (*common).emplace().Add(Parse(Content::Read(file).value_or("{}"), reader), reader);
  }
  return **common;
}

std::vector<std::string_view> CellsOf(std::string_view row) {
  std::vector<std::string_view> cells;
  while (true) {
    size_t start = row.find_first_not_of(' ');
    if (start == row.npos) return cells;
    row.remove_prefix(start);
    cells.push_back(row.substr(0, row.find(' ')));
    row.remove_prefix(cells.back().size());
  }
}

// The rows come first, from the top. Records behind them are cells that a larger board would have.
void ReadSlots(LevelDefinition& level, const Json& stored, const Signs& signs, FieldReader& reader) {
  FieldReader::Step inSlots(reader, "slots");
  std::vector<std::vector<std::string_view>> rows;
  size_t row = 0;
  for (; row < stored.size() && stored[row].is_string(); ++row) {
    rows.push_back(CellsOf(stored[row].get_ref<const std::string&>()));
    if (rows[row].empty() || rows[row].size() != rows[0].size()) {
      FieldReader::Step inRow(reader, Concat(row));
      return reader.Error(Concat("this row has ", rows[row].size(), " cells, the first ", rows[0].size()));
    }
  }
  level.size = {static_cast<int32_t>(rows[0].size()), static_cast<int32_t>(rows.size())};
  level.slots.clear();
  level.EnsureSizeAndInit();
  for (auto& slot : level.slots) {
    auto x = static_cast<size_t>(slot.position.x), y = rows.size() - 1 - static_cast<size_t>(slot.position.y);
    FieldReader::Step inRow(reader, Concat(y));
    FieldReader::Step inCell(reader, Concat(x));
    signs.Read(rows[y][x], slot, reader);
  }
  for (; row < stored.size(); ++row) {
    FieldReader::Step inRow(reader, Concat(row));
    TypeOfSlot().Read(&level.slots.emplace_back(), stored[row], reader);
  }
}

std::vector<std::string> Rows(const LevelDefinition& level, Signs& signs) {
  auto width = static_cast<size_t>(level.size.width), height = static_cast<size_t>(level.size.height);
  std::vector<std::string> cells;
  std::vector<size_t> widest(width);
  for (auto& slot : level.boardSlots()) {
    size_t& column = widest[cells.size() % width];
    column = std::max(column, cells.emplace_back(signs.Draw(slot)).size());
  }
  std::vector<std::string> rows(height);
  for (size_t i = 0; i < cells.size(); ++i) {
    std::string& row = rows[height - 1 - i / width];
    row += cells[i];
    if (i % width + 1 < width) row.append(widest[i % width] + 1 - cells[i].size(), ' ');
  }
  return rows;
}

}  // namespace

void LevelDefinition::ReadStored(const Json& stored, FieldReader& reader) {
  if (stored.is_string()) {  // a level that is in a file of its own
    auto level = ReadLevel(stored.get<std::string>());
    if (!level) return reader.Error(Concat("there is no file ", FileOf(stored.get<std::string>())));
    *this = std::move(*level);
    return;
  }
  auto slotsStored = stored.find("slots");
  if (slotsStored == stored.end() || !slotsStored->is_array() || slotsStored->empty() ||
      !slotsStored->front().is_string()) {
    return TypeOfLevel().Read(this, stored, reader);
  }

  Json rest = stored;
  rest.erase("slots");
  Signs signs = CommonSigns();
  if (auto more = rest.find("signs"); more != rest.end()) {
    FieldReader::Step inSigns(reader, "signs");
    signs.Add(*more, reader);
    rest.erase(more);
  }
  if (rest.contains("size")) reader.Error("the rows of slots already tell the size");
  TypeOfLevel().Read(this, rest, reader);
  ReadSlots(*this, *slotsStored, signs, reader);
}

void LevelDefinition::WriteStored(Json& stored) const {
  static const LevelDefinition defaults;
  LevelDefinition rest = *this;
  if (rest.slots.empty() || rest.size.width <= 0 || rest.size.height <= 0) {
    return TypeOfLevel().Write(this, &defaults, stored);
  }
  rest.EnsureSizeAndInit();
  Signs signs = CommonSigns();
  Json rows = Rows(rest, signs);
  for (size_t i = rest.boardSlots().size(); i < rest.slots.size(); ++i) {
    TypeOfSlot().Write(&rest.slots[i], rows.emplace_back(nullptr));
  }
  rest.slots.clear();
  rest.size = {};
  TypeOfLevel().Write(&rest, &defaults, stored);
  if (!signs.own.empty()) stored["signs"] = signs.own;
  stored["slots"] = std::move(rows);
}

LevelDefinition LevelFromRows(const std::vector<std::string>& rows) {
  LevelDefinition level;
  FieldReader reader("rows");
  level.ReadStored({{"slots", rows}}, reader);
  return level;
}

std::vector<std::string> RowsOfLevel(const LevelDefinition& level) {
  Signs signs = CommonSigns();
  return Rows(level, signs);
}

LevelDefinition LevelFromText(std::string_view text, const std::string& file) {
  LevelDefinition level;
  FieldReader reader(file);
  level.ReadStored(Parse(text, reader), reader);
  return level;
}

std::string TextOfLevel(const LevelDefinition& level) {
  Json stored;
  level.WriteStored(stored);
  return WriteJson(stored);
}

std::optional<LevelDefinition> ReadLevel(const std::string& name) {
  auto text = Content::Read(FileOf(name));
  if (!text) return {};
  LevelDefinition level = LevelFromText(*text, FileOf(name));
  if (!level.name) level.name = name;
  return level;
}

}  // namespace QvMatch3
