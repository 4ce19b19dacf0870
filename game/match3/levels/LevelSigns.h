// The signs that describe the cells of a board in text. Each has a name, for people who choose from a
// list of signs.
//
// Most signs describe a property of a cell: "R" is a red piece. Some are followed by a number: "i2" is two
// layers of ice. A cell may have several: "Ri2". They are defined in content/levels/signs.json. A level
// may add its own.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

struct CellValue;  // one value of a cell, or of a record inside it

struct LevelSign {
  enum class Number { None, Optional, Always };  // if it is optional, a missing number means 1

  std::string text;  // as written in a grid
  std::string name;
  LevelDefinition::SlotDefinition cell;  // a default cell, except for the sign's values
  std::vector<const CellValue*> says;    // the values that the sign sets, or the one that it counts

  Number number = Number::None;
  int32_t one = 1;  // the value that the number 1 stands for

  using Cell = LevelDefinition::SlotDefinition;

  // For editing cells by hand. LayOver adds the sign to a cell, with the smallest number that is visible.
  void LayOver(Cell& laidOver) const;
  void TakeFrom(Cell& from) const;  // resets the sign's values to the defaults
  bool IsIn(const Cell& looked) const;
  void Count(Cell& counted, int steps) const;  // changes the number, if the sign has one
  void CountAs(const Cell& example, Cell& counted) const;
};

class LevelSigns {
 public:
  using Cell = LevelSign::Cell;

  // The signs that all levels share. They are read once, before the first level, and never change.
  static const LevelSigns& Common();

  const std::vector<LevelSign>& all() const { return all_; }
  // The name of the sign that counts this field. Without such a sign, the field itself.
  std::string_view NameOf(std::string_view field) const;
  void Add(const Json& signs, FieldReader& reader);

  // Sets the values that the signs describe. Returns an error text, which is empty if all is well.
  std::string Read(std::string_view drawn, Cell& cell) const;

  // Uses as few signs as possible. Values that no sign describes get a new one.
  std::string Draw(const Cell& cell);
  void WriteNew(Json& signs) const;  // the signs that Draw had to create

  // Whether both are drawn the same. Their positions don't matter.
  static bool AreSame(const Cell& a, const Cell& b);

 private:
  using Values = std::vector<const CellValue*>;

  std::vector<LevelSign> all_;
  std::vector<std::string> new_;

  static Values ValuesOf(const Cell& cell);  // those that differ from a default cell
  size_t BestFor(const Cell& cell, const Values& untold) const;
  size_t Make(const Cell& cell, const Values& values);
  bool IsKnown(std::string_view text) const;  // ignores case
};

}  // namespace QvMatch3
