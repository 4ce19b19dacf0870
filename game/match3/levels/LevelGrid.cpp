#include "game/match3/levels/LevelGrid.h"

#include <algorithm>

namespace QvMatch3 {
namespace {

using Cell = LevelDefinition::SlotDefinition;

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

// The rows of an earlier text, and the cells that they draw.
class WrittenRows {
 public:
  WrittenRows(const std::vector<std::string>& rows, const LevelSigns& signs) : rows_(rows) {
    for (auto& row : rows) {
      auto& cells = cells_.emplace_back();
      for (auto text : CellsOf(row)) signs.Read(text, cells.emplace_back(text).cell);
    }
  }

  // A row that draws these cells, preferably the one at `place`; null if there is none.
  const std::string* FindRow(std::span<const Cell> cells, size_t place) const {
    auto draws = [&](size_t row) {
      return std::ranges::equal(cells_[row], cells, LevelSigns::AreSame, &Written::cell);
    };
    if (place < rows_.size() && draws(place)) return &rows_[place];
    for (size_t row = 0; row < rows_.size(); ++row) {
      if (draws(row)) return &rows_[row];
    }
    return nullptr;
  }

  // How such a cell was drawn; empty if there was none.
  std::string FindCell(const Cell& cell) const {
    for (auto& row : cells_) {
      for (auto& written : row) {
        if (LevelSigns::AreSame(written.cell, cell)) return std::string(written.text);
      }
    }
    return {};
  }

 private:
  struct Written {
    std::string_view text;
    Cell cell{};
  };

  const std::vector<std::string>& rows_;
  std::vector<std::vector<Written>> cells_;
};

}  // namespace

void ReadRows(LevelDefinition& level, const std::vector<std::string>& rows, const LevelSigns& signs,
              FieldReader& reader) {
  std::vector<std::vector<std::string_view>> cells;
  for (size_t row = 0; row < rows.size(); ++row) {
    cells.push_back(CellsOf(rows[row]));
    if (!cells[row].empty() && cells[row].size() == cells[0].size()) continue;
    FieldReader::Step inRow(reader, Concat(row));
    return reader.Error(
        Concat("this row has ", cells[row].size(), " cells, but the first row has ", cells[0].size()));
  }
  if (cells.empty()) return reader.Error("the level has no rows");

  level.size = {static_cast<int32_t>(cells[0].size()), static_cast<int32_t>(rows.size())};
  level.slots.clear();
  level.EnsureSizeAndInit();
  for (Cell& cell : level.slots) {
    auto column = static_cast<size_t>(cell.position.x),
         row = rows.size() - 1 - static_cast<size_t>(cell.position.y);
    std::string mistake = signs.Read(cells[row][column], cell);
    if (mistake.empty()) continue;
    FieldReader::Step inRow(reader, Concat(row));
    FieldReader::Step inCell(reader, Concat(column));
    reader.Error(mistake);
  }
}

std::vector<std::string> WriteRows(const LevelDefinition& level, LevelSigns& signs,
                                   const std::vector<std::string>& before) {
  auto width = static_cast<size_t>(level.size.width), height = static_cast<size_t>(level.size.height);
  const WrittenRows written(before, signs);
  std::vector<std::string> texts;
  std::vector<size_t> widest(width);
  for (const Cell& cell : level.boardSlots()) {
    std::string text = written.FindCell(cell);
    if (text.empty()) text = signs.Draw(cell);
    size_t& column = widest[texts.size() % width];
    column = std::max(column, text.size());
    texts.push_back(std::move(text));
  }

  std::vector<std::string> rows(height);
  for (size_t i = 0; i < height; ++i) {
    size_t first = (height - 1 - i) * width;
    if (auto* same = written.FindRow(level.boardSlots().subspan(first, width), i)) {
      rows[i] = *same;
      continue;
    }
    for (size_t x = 0; x < width; ++x) {
      const std::string& text = texts[first + x];
      rows[i] += text;
      rows[i].append(widest[x] - text.size(), ' ');
      if (x + 1 < width) rows[i] += ' ';
    }
  }
  return rows;
}

LevelDefinition LevelFromRows(const std::vector<std::string>& rows) {
  LevelDefinition level;
  FieldReader reader("rows");
  ReadRows(level, rows, LevelSigns::Common(), reader);
  return level;
}

std::vector<std::string> RowsOfLevel(const LevelDefinition& level) {
  LevelSigns signs = LevelSigns::Common();
  return WriteRows(level, signs);
}

}  // namespace QvMatch3
