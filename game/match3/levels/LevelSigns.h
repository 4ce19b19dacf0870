// The signs in which the cells of a board are written, each with a name for people who choose from them.
//
// Most say what a cell is like: "R" holds a red piece. Some count, and take a number that stands behind them:
// "i2" is two layers of ice. Signs in a row add up: "Ri2". They are explained in content/levels/signs.json; a
// level may add its own.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

struct CellValue;  // one value of a cell, however deep it lies

struct LevelSign {
  enum class Number { None, Optional, Always };  // where it is optional, none means 1

  std::string text;  // as it stands in a grid
  std::string name;
  LevelDefinition::SlotDefinition cell;  // a fresh one, but for what the sign says
  std::vector<const CellValue*> says;    // which of its values that is; the one that is counted

  Number number = Number::None;
  int32_t one = 1;  // the value that the number 1 stands for

  using Cell = LevelDefinition::SlotDefinition;

  // For who puts cells together by hand. What counts begins with the least that can be seen.
  void LayOver(Cell& laidOver) const;
  void TakeFrom(Cell& from) const;  // it is there as in a fresh cell then
  bool IsIn(const Cell& looked) const;
  void Count(Cell& counted, int steps) const;  // so many up or down, where it counts
  void CountAs(const Cell& example, Cell& counted) const;
};

class LevelSigns {
 public:
  using Cell = LevelSign::Cell;

  // Those that every level understands. They are read once, before the first level is, and never change.
  static const LevelSigns& Common();

  const std::vector<LevelSign>& all() const { return all_; }
  std::string_view NameOf(std::string_view field) const;  // of a cell: what the sign that counts it is called
  void Add(const Json& signs, FieldReader& reader);

  // Lays what the signs say over the cell. Answers what is wrong with them; nothing when all is well.
  std::string Read(std::string_view drawn, Cell& cell) const;

  // In as few signs as do. What no sign says gets a new one.
  std::string Draw(const Cell& cell);
  void WriteNew(Json& signs) const;  // those that Draw had to make

  // Whether they are drawn alike, wherever they lie.
  static bool AreSame(const Cell& a, const Cell& b);

 private:
  using Values = std::vector<const CellValue*>;

  std::vector<LevelSign> all_;
  std::vector<std::string> new_;

  static Values ValuesOf(const Cell& cell);  // those that a fresh cell has not
  size_t BestFor(const Cell& cell, const Values& untold) const;
  size_t Make(const Cell& cell, const Values& values);
  bool IsKnown(std::string_view text) const;  // whatever its case
};

}  // namespace QvMatch3
