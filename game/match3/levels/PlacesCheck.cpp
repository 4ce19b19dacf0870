// Finds things that stand where they can't work, or where nothing can remove them.
#include <algorithm>

#include "game/match3/levels/LevelCheckParts.h"

namespace QvMatch3 {
namespace {

using Cell = LevelFlow::Cell;

// Elements that cover several cells must lie on the board with all of them.
bool IsOnBoard(const LevelInCheck& check, auto& element) {
  IntVector2 first = element.position, last = element.oppositeCornerPosition();
  if (last.x < first.x || last.y > first.y) return false;
  for (int x = first.x; x <= last.x; ++x) {
    for (int y = last.y; y <= first.y; ++y) {
      if (!check.flow.HasSlot({x, y})) return false;
    }
  }
  return true;
}

void CheckMonsters(const LevelInCheck& check) {
  auto& monsters = check.level.monsterElements.elements;
  for (auto& monster : monsters) {
    auto refuse = [&](const auto&... parts) { check.mistakes.Add({monster.position}, parts...); };
    if (!IsOnBoard(check, monster)) refuse("part of this monster is outside the board's cells");
    if (monster.numberToCollect <= 0) {
      refuse("this monster wants no pieces, so it would never leave");
    } else if (monster.itemColor > ItemColor::Gray) {
      refuse("this monster has no colour, so no piece can feed it");
    } else if (auto lack = check.supply.Lack(ChipType::Chip, monster.itemColor, monster.numberToCollect);
               !lack.empty()) {
      refuse("this monster wants ", lack);
    }
  }
  for (auto& cell : check.level.boardSlots()) {
    auto isHere = [&](auto& monster) { return monster.ContainsPosition(cell.position); };
    if (std::ranges::count_if(monsters, isHere) < 2) continue;
    return check.mistakes.Add({cell.position}, "two monsters overlap");
  }
}

// Hats with powerups let missiles through, and all hits of a move after the first.
bool IsHatThatTakesEveryHit(const LevelInCheck& check, const Cell& cell) {
  return cell.chipType == ChipType::MagicHat && !cell.IsMonsterInSlot(check.level);
}

// Powerups break everything that matches don't, except what lies below such a hat. So a chain may hold a
// piece that can't match. If it holds nothing, its piece was most likely forgotten.
void CheckBlockers(const LevelInCheck& check) {
  auto& level = check.level;
  for (auto& cell : level.boardSlots()) {
    if (!check.flow.HasSlot(cell.position)) continue;
    bool hasSlate = cell.colorSlateLevel > 1 ||
                    (cell.hasColorSlate() && level.burriedElements.HasElementsUnderPosition(cell.position));
    if (hasSlate && IsHatThatTakesEveryHit(check, cell) && !check.flow.IsOnBelt(cell)) {
      check.mistakes.Add({cell.position}, "the hat takes every hit, so the slate below it can't be broken");
    }
    if (cell.hasChain() && cell.chipType == ChipType::EmptyChipSlot) {
      check.mistakes.Add({cell.position}, "this chain is empty, so no match can break it");
    }
  }
}

// A buried element comes out when nothing covers any of its cells. On a belt, it moves along with the
// contents of its first cell, and waits for a hit.
void CheckBurried(const LevelInCheck& check, const LevelDefinition::BurriedElement& element) {
  const Cell& first = *check.level.GetSlot(element.position);
  if (check.flow.IsOnBelt(first)) {
    if (IsHatThatTakesEveryHit(check, first))
      check.mistakes.Add({element.position},
                         "the hat takes every hit, so what is buried below it can't come out");
    return;
  }
  const bool isCovered = std::ranges::any_of(check.level.boardSlots(), [&](auto& cell) {
    return element.ContainsPosition(cell.position) && cell.isCoveringBurried(check.level);
  });
  if (!isCovered)
    check.mistakes.Add({element.position}, "nothing covers this buried element, so it comes out by itself");
}

}  // namespace

void CheckPlaces(const LevelInCheck& check) {
  for (auto& element : check.level.burriedElements.elements) {
    if (!IsOnBoard(check, element)) {
      check.mistakes.Add({element.position}, "part of this buried element is outside the board's cells");
    } else {
      CheckBurried(check, element);
    }
  }
  CheckMonsters(check);
  CheckBlockers(check);
}

}  // namespace QvMatch3
