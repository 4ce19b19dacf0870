#include "game/match3/play/PopulateBoard.h"

#include <algorithm>
#include <array>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {
namespace {

// The offsets of the cells that form a match with a given cell: lines of three, then squares.
using Pattern = std::vector<IntVector2>;
const std::array<Pattern, 10> patterns{{{{-1, 0}, {1, 0}},
                                        {{0, 1}, {0, -1}},
                                        {{0, 1}, {0, 2}},
                                        {{0, -1}, {0, -2}},
                                        {{-1, 0}, {-2, 0}},
                                        {{1, 0}, {2, 0}},
                                        {{0, 1}, {1, 0}, {1, 1}},
                                        {{0, 1}, {-1, 0}, {-1, 1}},
                                        {{0, -1}, {1, 0}, {1, -1}},
                                        {{0, -1}, {-1, 0}, {-1, -1}}}};

}  // namespace

// The copy of the board.

bool PopulateBoard::RepresentationSlot::IsBlocked(IntVector2 direction) const {
  if (direction.x != 0) return direction.x < 0 ? wallLeft : wallRight;
  return direction.y < 0 ? wallDown : wallUp;
}

bool PopulateBoard::RepresentationSlot::IsBlockedTo(const RepresentationSlot& other) const {
  IntVector2 way = other.position - position;
  return IsBlocked(way) || other.IsBlocked(-way);
}

PopulateBoard::RepresentationSlot* PopulateBoard::BoardRepresentation::GetSlot(IntVector2 p) {
  if (p.x < 0 || p.y < 0 || p.x >= size.x || p.y >= size.y) return nullptr;
  return &slots[static_cast<size_t>(p.x + p.y * size.x)];
}

void PopulateBoard::BoardRepresentation::Init(const LevelDefinition& level) {
  size = {level.size.width, level.size.height};
  slots.clear();
  for (const LevelDefinition::SlotDefinition& from : level.boardSlots()) {
    RepresentationSlot& cell = slots.emplace_back();
    cell.position = from.position;
    cell.isOutOfPlayArea = from.slotType == SlotType::Empty;
    if (cell.isOutOfPlayArea) continue;
    cell.needsToBeGenerated = from.needsToBeGenerated();
    cell.itemColor = from.itemColor;
    cell.isFormingColorMatchesSuspended = from.isFormingMatchesSuspended(level);
    cell.canMove = !from.isMoveSuspended(level);
    cell.wallLeft = from.wallSettings.left;
    cell.wallRight = from.wallSettings.right;
    cell.wallUp = from.wallSettings.up;
    cell.wallDown = from.wallSettings.down;
  }
}

void PopulateBoard::BoardRepresentation::Init(const Match3Game& game, bool generateFlowerChips) {
  size = game.board.size;
  slots.clear();
  for (int i = 0; i < size.x * size.y; ++i) {
    RepresentationSlot& cell = slots.emplace_back();
    cell.position = game.board.PositionFromIndex(i);
    const Slot* slot = game.GetSlot(cell.position);
    cell.isOutOfPlayArea = !slot;
    if (!slot) continue;
    auto isWalled = [&](IntVector2 side) {
      return Slot::IsPathBlockedBetween(slot, game.GetSlot(cell.position + side));
    };
    cell.canMove = !slot->isSlotSwapSuspended();
    cell.wallLeft = isWalled(IntVector2::left);
    cell.wallRight = isWalled(IntVector2::right);
    cell.wallUp = isWalled(IntVector2::up);
    cell.wallDown = isWalled(IntVector2::down);
    cell.isFormingColorMatchesSuspended = slot->isSlotMatchingSuspended();
    const Chip* chip = slot->chip();
    if (!chip) continue;
    cell.itemColor = chip->itemColor;
    cell.needsToBeGenerated =
        chip->chipType == ChipType::Chip && (generateFlowerChips || !chip->hasGrowingElement);
    cell.isFormingColorMatchesSuspended = !chip->canFormColorMatches();
  }
}

// Colours.

ItemColor PopulateBoard::RandomColor(const std::vector<ItemColor>& colors) {
  return colors[static_cast<size_t>(params_.randomProvider->Range(0, static_cast<int>(colors.size())))];
}

void PopulateBoard::Paint(Cell& cell, ItemColor color) {
  cell.itemColor = color;
  cell.isGenerated = true;
}

std::vector<ItemColor> PopulateBoard::ColorsWithoutMatch(IntVector2 position,
                                                         const std::vector<ItemColor>& colors) {
  std::vector<ItemColor> left = colors;
  for (const Pattern& pattern : patterns) {
    const Cell* first = board.GetSlot(position + pattern.front());
    const bool isMatch = std::ranges::all_of(pattern, [&](IntVector2 offset) {
      const Cell* cell = board.GetSlot(position + offset);
      return cell && cell->canFormColorMatches() && cell->itemColor == first->itemColor;
    });
    if (isMatch) std::erase(left, first->itemColor);
  }
  return left;
}

bool PopulateBoard::RandomPopulate(const LevelDefinition& level, const Params& params) {
  board.Init(level);
  return RandomPopulate(params);
}

bool PopulateBoard::RandomPopulate(const Params& params) {
  params_ = params;
  if (params_.availableColors.empty()) params_.availableColors = {ItemColor::Red};  // the level has none

  std::vector<Cell*> withoutMatches, between, free;
  for (Cell& cell : board.slots) {
    if (!cell.needsToBeGenerated || cell.isOutOfPlayArea) continue;
    if (cell.isFormingColorMatchesSuspended) {
      withoutMatches.push_back(&cell);
      continue;
    }
    const bool isNextToColor = std::ranges::any_of(IntVector2::upDownLeftRight, [&](IntVector2 side) {
      const Cell* neighbour = board.GetSlot(cell.position + side);
      return neighbour &&
             (neighbour->canFormColorMatches() || neighbour->isPositionInEmptyNeighbourhoodAtStart);
    });
    cell.isPositionInEmptyNeighbourhoodAtStart = !isNextToColor;
    (isNextToColor ? between : free).push_back(&cell);
  }

  for (Cell* cell : withoutMatches) Paint(*cell, RandomColor(params_.availableColors));
  std::vector<std::vector<Cell*>> seeds;
  for (Cell* cell : free) {
    Paint(*cell, RandomColor(params_.availableColors));
    AddSeeds(*cell, IntVector2::right, seeds);
    AddSeeds(*cell, IntVector2::up, seeds);
  }
  Shuffle(seeds, *params_.randomProvider);
  for (size_t i = 0; i < std::min(seeds.size(), static_cast<size_t>(params_.maxPotentialMatches)); ++i) {
    const ItemColor color = RandomColor(params_.availableColors);
    for (Cell* cell : seeds[i]) cell->itemColor = color;
  }
  for (Cell* cell : between) PaintWithoutMatch(*cell);
  return !seeds.empty() || BuildMatches();
}

// Two cells with a gap between them, and a third beside the gap that can be swapped into it.
void PopulateBoard::AddSeeds(Cell& cell, IntVector2 along, std::vector<std::vector<Cell*>>& seeds) {
  auto isFree = [](const Cell* c) { return c && c->isPositionInEmptyNeighbourhoodAtStart; };
  const Cell* gap = board.GetSlot(cell.position + along);
  Cell* beyond = board.GetSlot(cell.position + 2 * along);
  if (!gap || gap->isOutOfPlayArea || cell.IsBlockedTo(*gap) || !gap->canMove || !isFree(beyond)) return;
  const IntVector2 side = along == IntVector2::right ? IntVector2::up : IntVector2::left;
  for (IntVector2 beside : {side, -side}) {
    Cell* third = board.GetSlot(gap->position + beside);
    if (isFree(third) && third->canMove && !third->IsBlockedTo(*gap)) seeds.push_back({&cell, beyond, third});
  }
}

void PopulateBoard::PaintWithoutMatch(Cell& cell) {
  const std::vector<ItemColor>& colors = params_.availableColors;
  std::vector<ItemColor> left = ColorsWithoutMatch(cell.position, colors);
  if (!left.empty()) return Paint(cell, RandomColor(left));

  // A different colour two cells away may make one possible here. Only the first cell that can
  // change is tried.
  for (IntVector2 side : IntVector2::upDownLeftRight) {
    Cell* other = board.GetSlot(cell.position + 2 * side);
    if (!other || !other->needsToBeGenerated || !other->isGenerated || !other->canFormColorMatches())
      continue;
    std::vector<ItemColor> itsColors = ColorsWithoutMatch(other->position, colors);
    if (itsColors.size() < 2) continue;
    other->itemColor = RandomColor(itsColors);
    left = ColorsWithoutMatch(cell.position, colors);
    if (!left.empty()) return Paint(cell, RandomColor(left));
    break;
  }
  Log::Error("Can't generate slots that are free of matches");
  Paint(cell, RandomColor(colors));
}

// Moves that are built in.

bool PopulateBoard::BuildMatches() {
  std::vector<Match> found;
  for (int y = 0; y < board.size.y; ++y) {
    for (int x = 0; x + 2 < board.size.x; ++x) FindBuildable({x, y}, IntVector2::right, found);
  }
  for (int x = 0; x < board.size.x; ++x) {
    for (int y = 0; y + 2 < board.size.y; ++y) FindBuildable({x, y}, IntVector2::up, found);
  }
  if (found.empty()) return false;

  Shuffle(found, *params_.randomProvider);
  std::vector<const Cell*> taken;
  int built = 0;
  for (const Match& match : found) {
    auto isTaken = [&](const Cell* cell) { return Contains(taken, cell); };
    if (isTaken(match.movingSlot) || std::ranges::any_of(match.slots, isTaken) || !TryBuild(match)) continue;
    taken.push_back(match.movingSlot);
    taken.insert(taken.end(), match.slots.begin(), match.slots.end());
    if (++built == params_.maxPotentialMatches) break;
  }
  return built > 0;
}

// The moves that would complete a line of three: any of its cells may be the gap.
void PopulateBoard::FindBuildable(IntVector2 start, IntVector2 step, std::vector<Match>& found) {
  const std::array<Cell*, 3> cells{board.GetSlot(start), board.GetSlot(start + step),
                                   board.GetSlot(start + 2 * step)};
  int known = 0, free = 0, movable = 0;
  for (const Cell* cell : cells) {
    known += cell->canFormColorMatches();
    free += cell->canMove && !cell->canFormColorMatches();
    movable += cell->canMove;
  }
  if (!(free == 1 && known == 2) && !(movable >= 1 && known == 3)) return;

  // The colours that each cell could have if the other cells whose colours are chosen here had none yet.
  const std::vector<ItemColor>& colors = params_.availableColors;
  std::array<bool, 3> wasGenerated{};
  for (size_t i = 0; i < 3; ++i) {
    wasGenerated[i] = cells[i]->isGenerated;
    if (cells[i]->needsToBeGenerated) cells[i]->isGenerated = false;
  }
  std::array<std::vector<ItemColor>, 3> possible;
  for (size_t i = 0; i < 3; ++i) {
    const bool hasColor = cells[i]->needsToBeGenerated || cells[i]->itemColor <= ItemColor::Gray;
    if (cells[i]->isFormingColorMatchesSuspended || !hasColor) continue;
    possible[i] = cells[i]->needsToBeGenerated ? ColorsWithoutMatch(cells[i]->position, colors)
                                               : std::vector{cells[i]->itemColor};
  }
  for (size_t i = 0; i < 3; ++i) cells[i]->isGenerated = wasGenerated[i];

  struct Pattern {
    size_t match1, match2, moving;
  };
  for (const Pattern& pattern : {Pattern{0, 1, 2}, {1, 2, 0}, {0, 2, 1}}) {
    Cell* moving = cells[pattern.moving];
    std::vector<ItemColor> wanted;
    for (ItemColor color : possible[pattern.match1]) {
      if (Contains(possible[pattern.match2], color)) wanted.push_back(color);
    }
    if (moving->canFormColorMatches()) std::erase(wanted, moving->itemColor);
    if (wanted.empty() || !moving->canMove) continue;

    for (IntVector2 side : IntVector2::upDownLeftRight) {
      Cell* swipe = board.GetSlot(moving->position + side);
      if (!swipe || !swipe->canFormColorMatches() || !swipe->canMove || moving->IsBlockedTo(*swipe) ||
          swipe == cells[pattern.match1] || swipe == cells[pattern.match2])
        continue;
      std::vector<ItemColor> brought;
      if (swipe->needsToBeGenerated) {
        brought = ColorsWithoutMatch(swipe->position, wanted);
      } else if (Contains(wanted, swipe->itemColor)) {
        brought = {swipe->itemColor};
      }
      if (brought.empty()) continue;
      found.push_back({{cells[pattern.match1], cells[pattern.match2], swipe}, moving, brought});
      break;
    }
  }
}

// Gives the three cells the first colour that doesn't match at once.
bool PopulateBoard::TryBuild(const Match& match) {
  std::array<ItemColor, 3> before{};
  for (size_t i = 0; i < 3; ++i) before[i] = match.slots[i]->itemColor;
  for (ItemColor color : match.availableColor) {
    for (Cell* cell : match.slots) Paint(*cell, color);
    if (std::ranges::none_of(match.slots,
                             [&](Cell* cell) { return ColorsWithoutMatch(cell->position, {color}).empty(); }))
      return true;
  }
  for (size_t i = 0; i < 3; ++i) match.slots[i]->itemColor = before[i];
  return false;
}

}  // namespace QvMatch3
