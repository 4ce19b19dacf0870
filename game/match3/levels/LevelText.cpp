#include "game/match3/levels/LevelText.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "game/match3/kinds/ChipTypeDef.h"
#include "game/match3/levels/LevelGrid.h"

namespace QvMatch3 {
namespace {

using Cell = LevelDefinition::SlotDefinition;
using BurriedElement = LevelDefinition::BurriedElement;
using Orientation = BurriedElement::Orientation;

template <class T>
const RecordType& TypeOf() {
  static const RecordType type = [] {
    T defaults;
    return RecordType::Of(defaults);
  }();
  return type;
}

// These follow from the rows and from the name of the file.
bool IsToldElsewhere(std::string_view field) {
  return field == "name" || field == "size" || field == "slots";
}

// Boards count rows from the bottom, the text counts them from the top. This converts both ways.
void TurnRows(LevelDefinition& level) {
  auto turn = [&](IntVector2& cell) { cell.y = level.size.height - 1 - cell.y; };
  for (auto& element : level.burriedElements.elements) turn(element.position);
  for (auto& element : level.monsterElements.elements) turn(element.position);
  for (auto& setup : level.generatorSetups) turn(setup.position);
  for (auto& match : level.tutorialMatches) {
    turn(match.slotToSwipe);
    turn(match.exchangeSlot);
    std::ranges::for_each(match.matchingSlots, turn);
  }
}

Orientation UsualOrientation(IntVector2 covered) {
  return covered.x > covered.y ? Orientation::Horizontal : Orientation::Vertical;
}

// The parts of a level's file.
struct LevelFile {
  Json fields = Json::object();  // all except the signs and rows
  Json ownSigns = Json::object();
  std::vector<std::string> rows;

  LevelSigns signs = LevelSigns::Common();
  LevelDefinition level;  // with positions as in the text

  void Read(std::string_view text, FieldReader& reader) {
    try {
      fields = ParseJson(text);
    } catch (const std::exception& mistake) {
      return reader.Error(mistake.what());
    }
    if (!fields.is_object()) return reader.Error("expected an object with the fields of a level");

    if (auto found = fields.find("signs"); found != fields.end()) {
      FieldReader::Step inSigns(reader, "signs");
      ownSigns = *found;
      signs.Add(ownSigns, reader);
      fields.erase(found);
    }
    ReadSlots(reader);
    for (auto& [name, value] : fields.items()) {
      if (IsToldElsewhere(name))
        return reader.Error(Concat("leave out \"", name, "\": it follows from the rows and the file's name"));
    }
    TypeOf<LevelDefinition>().Read(&level, fields, reader);
  }

 private:
  // The rows come first, from the top. The records after them are cells that only a larger board would have.
  void ReadSlots(FieldReader& reader) {
    FieldReader::Step inSlots(reader, "slots");
    Json slots = fields.value("slots", Json::array());
    fields.erase("slots");
    if (!slots.is_array()) return reader.Error("expected a list of rows");
    size_t i = 0;
    for (; i < slots.size() && slots[i].is_string(); ++i) rows.push_back(slots[i].get<std::string>());
    ReadRows(level, rows, signs, reader);
    for (; i < slots.size(); ++i) {
      FieldReader::Step inCell(reader, Concat(i));
      ValueTypeOf<Cell>().Read(&level.slots.emplace_back(), slots[i], reader);
    }
  }
};

}  // namespace

std::optional<LevelDefinition> LevelFromText(std::string_view text, const std::string& file) {
  FieldReader reader(file);
  LevelFile read;
  read.Read(text, reader);
  if (reader.errors() > 0) return {};
  TurnRows(read.level);
  return std::move(read.level);
}

std::string TextOfLevel(const LevelDefinition& level, std::string_view before) {
  LevelFile file;
  if (!before.empty()) {
    FieldReader reader("the level as it was written before");
    file.Read(before, reader);
    if (reader.errors() > 0) file = {};
  }
  const RecordType& type = TypeOf<LevelDefinition>();
  LevelDefinition told = level;
  told.name = {};
  told.EnsureSizeAndInit();
  TurnRows(told);
  if (type.Equal(&told, &file.level)) return std::string(before);

  static const LevelDefinition usual;
  for (auto& field : type.fields) {
    auto isAsIn = [&](const LevelDefinition& other) {
      return field.type->Equal(field.In(&told), field.In(&other));
    };
    if (IsToldElsewhere(field.name) || isAsIn(file.level)) continue;
    Json value;
    field.type->Write(field.In(&told), field.In(&usual), value);
    file.fields[std::string(field.name)] = std::move(value);
  }
  Json slots = WriteRows(told, file.signs, file.rows);
  for (size_t i = told.boardSlots().size(); i < told.slots.size(); ++i) {
    ValueTypeOf<Cell>().Write(&told.slots[i], slots.emplace_back(nullptr));
  }
  file.signs.WriteNew(file.ownSigns);
  if (!file.ownSigns.empty()) file.fields["signs"] = std::move(file.ownSigns);
  file.fields["slots"] = std::move(slots);
  return WriteJson(file.fields);
}

// Records that are written in a form of their own, for people.

namespace {

// Always writes the type and the colour, since people don't know the defaults by heart.
template <class T>
void WriteWithKind(const T& record, bool hasColor, Json& stored) {
  T usual;
  if constexpr (requires { usual.chipType; }) usual.chipType = ChipType(-1);
  if (hasColor) usual.itemColor = ItemColor(-1);
  TypeOf<T>().Write(&record, &usual, stored);
}

}  // namespace

void GoalConfig::WriteStored(Json& stored) const {
  WriteWithKind(*this, ChipTypeDef::HasColor(chipType), stored);
}

void LevelDefinition::ChipGenerationSettings::ChipSetting::WriteStored(Json& stored) const {
  WriteWithKind(*this, CanFormColorMatches(chipType), stored);
}

void GeneratorChipSetup::WriteStored(Json& stored) const {
  WriteWithKind(*this, true, stored);
}

void LevelDefinition::MonsterElement::WriteStored(Json& stored) const {
  WriteWithKind(*this, true, stored);
}

// Pictures of buried things are upright. If an area is wider than high, its thing lies on its side, and the
// text doesn't have to say so.

void BurriedElement::ReadStored(const Json& stored, FieldReader& reader) {
  TypeOf<BurriedElement>().Read(this, stored, reader);
  if (!stored.contains("orientation")) orientation = UsualOrientation(size);
  if (orientation == Orientation::Horizontal) size = size.orthogonal();
}

void BurriedElement::WriteStored(Json& stored) const {
  BurriedElement told = *this, usual;
  if (orientation == Orientation::Horizontal) told.size = size.orthogonal();
  usual.orientation = UsualOrientation(told.size);
  TypeOf<BurriedElement>().Write(&told, &usual, stored);
}

}  // namespace QvMatch3
