// Checks the ways of pieces: belts, portals, circles, and cells that nothing falls into.
#include <algorithm>
#include <map>

#include "game/match3/kinds/Lists.h"
#include "game/match3/levels/LevelCheckParts.h"

namespace QvMatch3 {
namespace {

using Cell = LevelFlow::Cell;

std::vector<IntVector2> PlacesOf(const LevelFlow::Cells& cells) {
  std::vector<IntVector2> places;
  for (auto* cell : cells) places.push_back(cell->position);
  return places;
}

void CheckPortals(const LevelInCheck& check) {
  for (auto& portal : check.level.GetAllPortals()) {
    if (!portal.exitSlot) {
      check.mistakes.Add({portal.entranceSlot->position}, "portal ", portal.entranceSlot->portalEntranceIndex,
                         " has no way out");
    } else if (!portal.entranceSlot) {
      check.mistakes.Add({portal.exitSlot->position}, "portal ", portal.exitSlot->portalExitIndex,
                         " has no way in");
    } else if (!check.flow.IsPassable(portal)) {
      check.mistakes.Add({portal.entranceSlot->position, portal.exitSlot->position},
                         "nothing can get through portal ", portal.exitSlot->portalExitIndex);
    }
  }
}

// The longest way that pieces fall from a cell, up to the next generator.
class PathLengths {
 public:
  explicit PathLengths(const LevelFlow& flow) : flow_(flow) {}

  int From(const Cell& from) {
    int& length = known_[&from];
    if (length > 0) return length;
    int longest = 0;
    for (auto* next : flow_.FallsTo(from)) {
      if (!next->generatorSettings.isGeneratorOn) longest = std::max(longest, From(*next));
    }
    return length = longest + 1;
  }

 private:
  const LevelFlow& flow_;
  std::map<const Cell*, int> known_;
};

void CheckFlow(const LevelInCheck& check, const LevelFlow::Cells& generators) {
  auto fed = check.flow.ReachedFrom(generators);
  LevelFlow::Cells starved;
  std::ranges::copy_if(check.flow.cells(), std::back_inserter(starved),
                       [&](auto* cell) { return !fed.contains(cell); });
  if (!starved.empty()) check.mistakes.Add(PlacesOf(starved), "no generator fills these cells");

  if (auto circle = check.flow.FindCircle(); !circle.empty()) {
    return check.mistakes.Add(PlacesOf(circle), "pieces fall in a circle, and never come to rest");
  }
  PathLengths lengths(check.flow);
  for (auto* generator : generators) {
    if (lengths.From(*generator) <= Gravity::longestPath) continue;
    return check.mistakes.Add({generator->position}, "pieces from this generator fall further than ",
                              Gravity::longestPath, " cells; put another generator on their way");
  }
}

// Gingerbread men leave only at exits. So every cell where one may come to rest must be an exit, even if the
// player swapped him there. Nothing slides diagonally into a cell that something falls into.
void CheckExits(const LevelInCheck& check, const LevelFlow::Cells& men, const LevelFlow::Cells& generators) {
  const LevelFlow& flow = check.flow;
  std::set<const Cell*> filled(generators.begin(), generators.end());
  for (auto* cell : flow.cells()) {
    for (auto* below : flow.FallsTo(*cell)) filled.insert(below);
  }
  auto goesOn = [&](const Cell* cell) {
    return cell->isExitForFallingChip || !flow.FallsTo(*cell).empty() ||
           std::ranges::any_of(flow.SlidesTo(*cell), [&](auto* next) { return !filled.contains(next); });
  };
  LevelFlow::Cells deadEnds;
  const std::set<const Cell*> reached = flow.ReachedFrom(men, true);
  for (auto* cell : reached) {
    if (!goesOn(cell) && std::ranges::none_of(flow.BeltOf(*cell), goesOn)) deadEnds.push_back(cell);
  }
  // If no exit can be reached at all, a belt may be carrying them round for ever.
  if (deadEnds.empty() && std::ranges::none_of(reached, &Cell::isExitForFallingChip)) deadEnds = men;
  if (!deadEnds.empty())
    check.mistakes.Add(PlacesOf(deadEnds), "a gingerbread man who comes here can't reach an exit");
}

void CheckGingerbreadMen(const LevelInCheck& check, const LevelFlow::Cells& generators) {
  LevelFlow::Cells men;
  std::vector<int> tags;  // a generator replaces men of its own tag
  for (auto* cell : check.flow.cells()) {
    if (cell->chipType != ChipType::FallingGingerbreadMan || cell->IsMonsterInSlot(check.level)) continue;
    men.push_back(cell);
    tags.push_back(cell->chipTag);
    if (cell->isExitForFallingChip && !cell->isHoldingPiece())
      check.mistakes.Add({cell->position},
                         "this gingerbread man starts at an exit, so he leaves before the first move");
  }
  int replaced = 0;
  for (auto* cell : generators) {
    auto& generator = cell->generatorSettings;
    if (generator.maxFallingElementsToGenerate <= 0) continue;
    men.push_back(cell);
    if (Contains(tags, generator.chipTag)) replaced += generator.maxFallingElementsToGenerate;
  }
  CheckExits(check, men, generators);
  auto extra = static_cast<int>(check.level.extraFallingElements.fallingElementsList.size());
  if (replaced < extra) {
    check.mistakes.Add({}, "there are ", extra, " extra gingerbread men, but the generators make only ",
                       replaced);
  }
}

}  // namespace

void CheckBelts(const LevelDefinition& level, LevelMistakes& mistakes) {
  std::vector<IntVector2> led;
  for (auto& cell : level.boardSlots()) {
    if (!cell.isPartOfConveyor) continue;
    if (cell.slotType == SlotType::Empty)
      mistakes.Add({cell.position}, "this part of a belt is outside the board's cells");
    if (std::ranges::count(IntVector2::upDownLeftRight, cell.conveyorDirection) == 0) {
      mistakes.Add({cell.position}, "a belt must go up, down, left or right");
    }
    IntVector2 next = cell.position + cell.conveyorDirection;
    const Cell* to = level.GetSlot(next);
    if (!to || !to->isConveyorDirectionSet()) continue;
    if (Contains(led, next)) mistakes.Add({next}, "two belts lead into this cell");
    led.push_back(next);
  }
}

void CheckWays(const LevelInCheck& check) {
  if (check.flow.cells().empty()) return check.mistakes.Add({}, "there are no cells to play on");
  LevelFlow::Cells generators;
  std::ranges::copy_if(check.flow.cells(), std::back_inserter(generators),
                       [](auto* cell) { return cell->generatorSettings.isGeneratorOn; });
  CheckPortals(check);
  CheckFlow(check, generators);
  CheckGingerbreadMen(check, generators);
}

}  // namespace QvMatch3
