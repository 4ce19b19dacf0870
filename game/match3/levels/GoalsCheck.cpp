// Finds goals that can't be reached, and colours that would match without end.
#include <algorithm>

#include "game/match3/levels/LevelCheckParts.h"

namespace QvMatch3 {
namespace {

void CheckColors(const LevelInCheck& check) {
  auto& table = check.level.generationSettings.chipSettings;
  if (!table.empty() && std::ranges::none_of(table, [](auto& entry) { return entry.weight > 0; })) {
    return check.mistakes.Add({}, "generators can't make any piece: all weights in chipSettings are 0");
  }
  int colors = 0;
  for (int color = 0; color <= static_cast<int>(ItemColor::Gray); ++color) {
    colors += LevelSupply::IsEndless(check.level, ChipType::Chip, static_cast<ItemColor>(color));
  }
  if (colors < 3)
    check.mistakes.Add({}, "new pieces would match without end: they need at least 3 colours, but have only ",
                       colors);
}

}  // namespace

void CheckGoals(const LevelInCheck& check) {
  CheckColors(check);
  auto& goals = check.level.goals;
  if (goals.movesCount <= 0) check.mistakes.Add({}, "the level has no moves");
  if (goals.goals.empty()) check.mistakes.Add({}, "the level has no goal");
  for (auto& goal : goals.goals) {
    if (!CountsForGoals(goal.chipType)) {
      check.mistakes.Add({}, "a goal can't ask for ", NamesOf(goal.chipType, goal.itemColor));
      continue;
    }
    std::string lack = check.supply.Lack(goal.chipType, goal.itemColor, std::max(goal.collectCount, 1));
    if (lack.empty() && goal.isCollectAllPresentAtStart() &&
        check.supply.CountAtStart(goal.chipType, goal.itemColor) == 0) {
      check.mistakes.Add({}, "the goal asks for all ", NamesOf(goal.chipType, goal.itemColor),
                         ", but the board starts with none: give the goal a number");
    }
    if (lack.empty()) continue;
    check.mistakes.Add({}, "the goal asks for ", lack,
                       goal.chipType == ChipType::PickupGrass
                           ? ": a slate only counts if it has at least two layers or hides something"
                           : "");
  }
}

}  // namespace QvMatch3
