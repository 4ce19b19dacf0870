#include "game/match3/editor/LevelDrawing.h"

#include <algorithm>
#include <cstdlib>

#include "game/match3/kinds/Lists.h"

namespace QvMatch3 {
namespace {

const LevelCell fresh;

struct Corners {
  IntVector2 topLeft, size;

  Corners(IntVector2 a, IntVector2 b)
      : topLeft{std::min(a.x, b.x), std::max(a.y, b.y)},
        size{std::abs(a.x - b.x) + 1, std::abs(a.y - b.y) + 1} {}
};

// Erases the element that was clicked. Returns false for a drawn rectangle, or if there is no element.
template <class Element>
bool EraseClicked(std::vector<Element>& elements, IntVector2 corner, IntVector2 opposite) {
  return corner == opposite &&
         std::erase_if(elements, [&](auto& element) { return element.ContainsPosition(corner); }) > 0;
}

// The pieces that would match a piece of that colour at the place.
std::vector<IntVector2> MatchAt(const LevelDefinition& level, IntVector2 place, IntVector2 cameFrom,
                                ItemColor color) {
  std::vector<IntVector2> match;
  for (IntVector2 along : {IntVector2::right, IntVector2::up}) {
    std::vector<IntVector2> line;
    for (IntVector2 step : {-along, along}) {
      for (IntVector2 at = place + step; at != cameFrom; at += step) {
        const LevelCell* cell = level.GetSlot(at);
        if (!cell || !CanFormColorMatches(cell->chipType) || cell->itemColor != color) break;
        line.push_back(at);
      }
    }
    if (line.size() >= 2) match.insert(match.end(), line.begin(), line.end());
  }
  return match;
}

}  // namespace

// Signs.

bool IsPiece(const LevelSign& sign) {
  if (sign.number != LevelSign::Number::None) return false;
  LevelCell rest = sign.cell;
  rest.slotType = fresh.slotType;
  rest.chipType = fresh.chipType;
  rest.itemColor = fresh.itemColor;
  rest.holeBlocker = false;
  return LevelSigns::AreSame(rest, fresh);
}

void LaySign(const LevelSign& sign, LevelCell& cell) {
  if (sign.number == LevelSign::Number::None && sign.says.empty()) {
    cell = {.position = cell.position};
    return;
  }
  if (IsPiece(sign)) {
    cell.chipType = fresh.chipType;
    cell.itemColor = fresh.itemColor;
    cell.itemLevel = cell.magicHatItemsCount = cell.chipTag = 0;
    cell.holeBlocker = false;
  }
  LevelDefinition::GravitySettings said = sign.cell.gravitySettings;
  said.canJumpWithGravity = false;
  const bool isWay = said.up || said.left || said.right;
  if (isWay) cell.gravitySettings = {.canJumpWithGravity = cell.gravitySettings.canJumpWithGravity};
  sign.LayOver(cell);
}

// Strokes.

std::vector<IntVector2> CellsBetween(IntVector2 from, IntVector2 to, bool overCorners) {
  std::vector<IntVector2> cells;
  const IntVector2 way = to - from;
  const int most = std::max(std::abs(way.x), std::abs(way.y));
  IntVector2 last = from;
  for (int i = 1; i <= most; ++i) {
    auto part = [&](int length) {
      return static_cast<int>(std::lround(static_cast<float>(length * i) / static_cast<float>(most)));
    };
    const IntVector2 next = from + IntVector2{part(way.x), part(way.y)};
    if (!overCorners && next.x != last.x && next.y != last.y) cells.push_back({next.x, last.y});
    cells.push_back(next);
    last = next;
  }
  return cells;
}

void DrawBelt(LevelDefinition& level, IntVector2 from, IntVector2 to) {
  LevelCell *start = level.GetSlot(from), *end = level.GetSlot(to);
  if (!start || !end) return;
  start->isPartOfConveyor = true;
  start->conveyorDirection = to - from;
  if (end->isPartOfConveyor) return;  // part of another belt, or this belt's own beginning
  end->isPartOfConveyor = true;
  end->conveyorDirection = to - from;
}

void EraseBelt(LevelDefinition& level, IntVector2 cell) {
  LevelCell* slot = level.GetSlot(cell);
  if (!slot) return;
  slot->isPartOfConveyor = false;
  slot->conveyorDirection = {};
}

void DrawPortal(LevelDefinition& level, IntVector2 entrance, IntVector2 exit) {
  LevelCell *in = level.GetSlot(entrance), *out = level.GetSlot(exit);
  if (!in || !out) return;
  auto isTaken = [&](int index) {
    return std::ranges::any_of(level.slots, [&](auto& cell) {
      return cell.portalEntranceIndex == index || cell.portalExitIndex == index;
    });
  };
  int index = 0;
  while (isTaken(index)) ++index;
  in->portalEntranceIndex = out->portalExitIndex = index;
}

bool ErasePortal(LevelDefinition& level, IntVector2 end) {
  const LevelCell* slot = level.GetSlot(end);
  if (!slot || (!slot->isPortalEntrance() && !slot->isPortalExit())) return false;
  const int index = slot->isPortalEntrance() ? slot->portalEntranceIndex : slot->portalExitIndex;
  for (LevelCell& cell : level.slots) {
    if (cell.portalEntranceIndex == index) cell.portalEntranceIndex = -1;
    if (cell.portalExitIndex == index) cell.portalExitIndex = -1;
  }
  return true;
}

// Elements.

void DrawBuried(LevelDefinition& level, IntVector2 corner, IntVector2 opposite) {
  using Orientation = LevelDefinition::BurriedElement::Orientation;
  auto& elements = level.burriedElements.elements;
  if (EraseClicked(elements, corner, opposite)) return;
  const Corners covered(corner, opposite);
  const bool isWide = covered.size.x > covered.size.y;  // its picture is laid on its side
  elements.push_back({covered.topLeft, isWide ? covered.size.orthogonal() : covered.size,
                      isWide ? Orientation::Horizontal : Orientation::Vertical});
}

void DrawMonster(LevelDefinition& level, IntVector2 corner, IntVector2 opposite, ItemColor color) {
  constexpr int usualHunger = 10;
  auto& elements = level.monsterElements.elements;
  if (EraseClicked(elements, corner, opposite)) return;
  const Corners covered(corner, opposite);
  elements.push_back({covered.topLeft, covered.size, color, usualHunger});
}

void DrawTaughtMove(LevelDefinition& level, IntVector2 from, IntVector2 to) {
  auto& matches = level.tutorialMatches;
  auto isMoved = [&](auto& match) { return from == match.slotToSwipe || from == match.exchangeSlot; };
  if (from == to && std::erase_if(matches, isMoved) > 0) return;
  LevelDefinition::TutorialMatch taught{.isEnabled = true, .slotToSwipe = from, .exchangeSlot = to};
  const LevelCell *moved = level.GetSlot(from), *exchanged = level.GetSlot(to);
  if (moved && exchanged && moved != exchanged) {
    taught.matchingSlots = MatchAt(level, to, from, moved->itemColor);
    for (IntVector2 cell : MatchAt(level, from, to, exchanged->itemColor))
      AddOnce(taught.matchingSlots, cell);
  }
  matches.push_back(std::move(taught));
}

void DrawGeneratorChip(GeneratorSetup& setup, size_t row, ItemColor color) {
  if (row >= setup.chips.size()) {
    setup.chips.push_back({color});
  } else {
    setup.chips[row].itemColor = color;
  }
}

}  // namespace QvMatch3
