#include "game/match3/levels/LevelCheck.h"

#include <algorithm>

#include "game/match3/levels/LevelCheckParts.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {
namespace {

void CheckPictures(const LevelDefinition& level, const Match3Settings& tuning, LevelMistakes& mistakes) {
  auto check = [&](ChipType type, ItemColor color, std::vector<IntVector2> cells) {
    if (!CanFormColorMatches(type) || color > ItemColor::Gray) return;  // it has no colour of its own
    if (tuning.GetChipDisplaySettings(ChipType::Chip, color)) return;
    mistakes.Add(std::move(cells), "there is no picture of ", NamesOf(ChipType::Chip, color));
  };
  auto checkTable = [&](auto& table) {
    for (auto& entry : table) check(entry.chipType, entry.itemColor, {});
  };
  checkTable(level.generationSettings.chipSettings);
  for (auto& own : level.generatorSlotSettings) checkTable(own.chipSettings);
  for (int color = 0; color < level.numChips && !level.generationSettings.isConfigured(); ++color) {
    check(ChipType::Chip, static_cast<ItemColor>(color), {});
  }
  for (auto& setup : level.generatorSetups) {
    for (auto& chip : setup.chips) check(ChipType::Chip, chip.itemColor, {setup.position});
  }
  for (auto& cell : level.boardSlots()) {
    if (cell.slotType == SlotType::PlayingSpace) check(cell.chipType, cell.itemColor, {cell.position});
  }
}

}  // namespace

std::string LevelMistake::ToString(const LevelDefinition& level) const {
  std::string told = text;
  for (size_t i = 0; i < cells.size(); ++i) {
    told += Concat(i ? " " : ": ", "[", cells[i].x, ", ", level.size.height - 1 - cells[i].y, "]");
  }
  return told;
}

std::vector<LevelMistake> CheckLevel(LevelDefinition level, const Match3Settings* tuning) {
  LevelMistakes mistakes;
  CheckNumbers(level, mistakes);
  if (!mistakes.list.empty()) return std::move(mistakes.list);
  level.EnsureSizeAndInit();  // an editor may just have made it larger
  CheckBelts(level, mistakes);
  if (!mistakes.list.empty()) return std::move(mistakes.list);

  const LevelInCheck check{level, mistakes};
  CheckWays(check);
  CheckPlaces(check);
  CheckTutorials(check);
  CheckGoals(check);
  if (tuning) CheckPictures(level, *tuning, mistakes);
  if (mistakes.list.empty()) CheckMoves(check);
  return std::move(mistakes.list);
}

}  // namespace QvMatch3
