// Finds goals that can't be reached, and colours that would match without end.
#include <algorithm>

#include "game/match3/levels/LevelCheckParts.h"

namespace QvMatch3 {
namespace {

void CheckColors(const LevelInCheck& check) {
  auto& table = check.level.generationSettings.chipSettings;
  if (!table.empty() && std::ranges::none_of(table, [](auto& entry) { return entry.weight > 0; })) {
    return check.mistakes.Add({}, "none of the pieces to generate has a weight");
  }
  int colors = 0;
  for (int color = 0; color <= static_cast<int>(ItemColor::Gray); ++color) {
    colors += LevelSupply::IsEndless(check.level, ChipType::Chip, static_cast<ItemColor>(color));
  }
  if (colors < 3) check.mistakes.Add({}, "pieces in ", colors, " colours would match without end");
}

}  // namespace

void CheckGoals(const LevelInCheck& check) {
  CheckColors(check);
  auto& goals = check.level.goals;
  if (goals.movesCount <= 0) check.mistakes.Add({}, "the level has no moves");
  if (goals.goals.empty()) check.mistakes.Add({}, "the level has no goal");
  for (auto& goal : goals.goals) {
    if (!CountsForGoals(goal.chipType)) {
      check.mistakes.Add({}, "no goal counts ", NamesOf(goal.chipType, goal.itemColor));
      continue;
    }
    std::string lack = check.supply.Lack(goal.chipType, goal.itemColor, std::max(goal.collectCount, 1));
    if (lack.empty() && goal.isCollectAllPresentAtStart() &&
        check.supply.CountAtStart(goal.chipType, goal.itemColor) == 0) {
      check.mistakes.Add({}, "the goal asks for all ", NamesOf(goal.chipType, goal.itemColor),
                         ", and none is drawn: it needs a number");
    }
    if (lack.empty()) continue;
    check.mistakes.Add({}, "the goal asks for ", lack,
                       goal.chipType == ChipType::PickupGrass
                           ? ": a slate counts from two layers on, or where it hides something"
                           : "");
  }
}

}  // namespace QvMatch3
