// Positions on a board, and the area that a powerup reaches from a cell. Effects, previews and the scores of
// moves all use these functions, so that they agree.
#include <cmath>

#include "game/match3/pieces/Chip.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/tuning/Reaches.h"

namespace QvMatch3 {
namespace {

int Ring(IntVector2 from, IntVector2 to) {
  return std::max(std::abs(to.x - from.x), std::abs(to.y - from.y));
}

}  // namespace

// Places.

Vector3 Match3Game::PanelPosition() const {
  return {0, static_cast<float>(board.size.y) / 2 + 2, 0};
}

Vector2 Match3Game::CellsFromLowerLeft(Vector3 place) const {
  return Vector2(place - board.LocalPositionOfCenter({0, 0})) / board.slotPhysicalSize;
}

IntVector2 Match3Game::BoardPositionFromLocalPosition(Vector3 place) const {
  Vector2 cells = glm::floor(CellsFromLowerLeft(place));
  return {static_cast<int>(cells.x), static_cast<int>(cells.y)};
}

IntVector2 Match3Game::BoardPositionFromLocalPositionRound(Vector3 place) const {
  Vector2 cells = CellsFromLowerLeft(place);
  return {static_cast<int>(std::nearbyint(cells.x)), static_cast<int>(std::nearbyint(cells.y))};
}

IntVector2 Match3Game::ClosestBoardPositionFromLocalPosition(Vector3 place) const {
  return BoardPositionFromLocalPosition(place + Vector3(board.slotPhysicalSize / 2.0f, 0));
}

// Directions.

Slot* Match3Game::FirstSlotOnDirection(IntVector2 position, IntVector2 direction) const {
  if (direction == IntVector2::zero) return nullptr;
  for (; board.IsInBoard(position); position += direction) {
    if (Slot* slot = GetSlot(position)) return slot;
  }
  return nullptr;
}

Slot* Match3Game::LastSlotOnDirection(Slot* origin, IntVector2 direction) const {
  if (!origin || direction == IntVector2::zero) return origin;
  Slot* last = origin;
  for (IntVector2 at = origin->position; board.IsInBoard(at); at += direction) {
    if (Slot* slot = GetSlot(at)) last = slot;
  }
  return last;
}

int Match3Game::SlotsDistanceToEndOfBoard(IntVector2 position, IntVector2 direction) const {
  if (direction.x != 0) return direction.x > 0 ? board.size.x - 1 - position.x : position.x;
  if (direction.y != 0) return direction.y > 0 ? board.size.y - 1 - position.y : position.y;
  return 0;
}

// Areas.

// All slots of a rectangle for which the test holds, column by column from the left.
template <class Test>
const std::vector<Slot*>& Match3Game::Affected(IntVector2 from, IntVector2 to, Test test) {
  affectingList_.clear();
  for (int x = std::max(0, from.x); x <= std::min(to.x, board.size.x - 1); ++x) {
    for (int y = std::max(0, from.y); y <= std::min(to.y, board.size.y - 1); ++y) {
      Slot* slot = GetSlot({x, y});
      if (slot && test(x, y)) affectingList_.push_back(slot);
    }
  }
  return affectingList_;
}

const std::vector<Slot*>& Match3Game::GetArea(IntVector2 centre, int maxRadius) {
  IntVector2 corner{maxRadius, maxRadius};
  return Affected(centre - corner, centre + corner, [](int, int) { return true; });
}

const std::vector<Slot*>& Match3Game::GetCross(IntVector2 centre, int radius) {
  GetArea(centre, radius);
  auto add = [&](IntVector2 cell) {
    if (Slot* slot = GetSlot(cell)) affectingList_.push_back(slot);
  };
  for (int x = centre.x - radius; x <= centre.x + radius; ++x) {
    for (int y = 0; y < board.size.y; ++y) {
      if (std::abs(y - centre.y) > radius) add({x, y});
    }
  }
  for (int y = centre.y - radius; y <= centre.y + radius; ++y) {
    for (int x = 0; x < board.size.x; ++x) {
      if (std::abs(x - centre.x) > radius) add({x, y});
    }
  }
  return affectingList_;
}

const std::vector<Slot*>& Match3Game::GetCrossArea(IntVector2 centre, int maxRadius) {
  IntVector2 corner{maxRadius, maxRadius};
  return Affected(centre - corner, centre + corner,
                  [&](int x, int y) { return std::abs(x - centre.x) + std::abs(y - centre.y) <= maxRadius; });
}

const std::vector<Slot*>& Match3Game::GetBombArea(IntVector2 centre, int maxRadius) {
  const BombRangeType type = tuning.generalSettings.bombRangeType;
  if (type == BombRangeType::Full) return GetArea(centre, maxRadius);
  if (type == BombRangeType::Diamond) return GetCrossArea(centre, maxRadius);
  if (type == BombRangeType::Candy) return GetArea(centre, std::max(0, maxRadius - 1));
  IntVector2 corner{maxRadius, maxRadius};  // a circle: the square without its corners
  return Affected(centre - corner, centre + corner, [&](int x, int y) {
    return std::abs(x - centre.x) + std::abs(y - centre.y) <= maxRadius + 1;
  });
}

int Match3Game::SeekingMissleCrossRadius() const {
  return tuning.generalSettings.seekingRangeType == SeekingRangeType::Normal ? Reaches::seekingMissile : 0;
}

const std::vector<Slot*>& Match3Game::GetSeekingMissleArea(IntVector2 centre) {
  return GetCrossArea(centre, SeekingMissleCrossRadius());
}

const std::vector<Slot*>& Match3Game::GetHorizontalLine(IntVector2 centre) {
  return Affected({0, centre.y}, {board.size.x - 1, centre.y}, [](int, int) { return true; });
}

const std::vector<Slot*>& Match3Game::GetVerticalLine(IntVector2 centre) {
  return Affected({centre.x, 0}, {centre.x, board.size.y - 1}, [](int, int) { return true; });
}

const std::vector<Slot*>& Match3Game::GetAllPlayingSlots() {
  affectingList_.clear();
  std::ranges::copy_if(board.slots, std::back_inserter(affectingList_), [](Slot* slot) { return slot; });
  return affectingList_;
}

const std::vector<Slot*>& Match3Game::GetAreaOfEffect(ChipType chipType, IntVector2 centre) {
  switch (chipType) {
    case ChipType::Bomb:
      return GetBombArea(centre, Reaches::bomb);
    case ChipType::HorizontalRocket:
      return GetHorizontalLine(centre);
    case ChipType::VerticalRocket:
      return GetVerticalLine(centre);
    case ChipType::SeekingMissle:
      return GetSeekingMissleArea(centre);
    default:
      affectingList_.clear();
      return affectingList_;
  }
}

// Disco balls.

const std::vector<Slot*>& Match3Game::SlotsInDiscoBallDestroy(ItemColor itemColor, bool replaceWithBombs) {
  discoBallSlots_.clear();
  for (Slot* slot : board.slots) {
    if (slot && slot->CanParticipateInDiscoBombAffectedArea(itemColor, replaceWithBombs))
      discoBallSlots_.push_back(slot);
  }
  return discoBallSlots_;
}

// The most frequent colour. Of equally frequent ones, the first on the board.
ItemColor Match3Game::BestItemColorForDiscoBomb(bool replaceWithBombs) const {
  struct Count {
    ItemColor color;
    int count;
  };
  std::vector<Count> counts;
  for (const Slot* slot : board.slots) {
    const Chip* chip = slot ? slot->chip() : nullptr;
    if (!chip || !slot->CanParticipateInDiscoBombAffectedArea(chip->itemColor, replaceWithBombs)) continue;
    auto found = std::ranges::find(counts, chip->itemColor, &Count::color);
    if (found == counts.end()) found = counts.insert(found, {chip->itemColor, 0});
    ++found->count;
  }
  auto most = std::ranges::max_element(counts, {}, &Count::count);
  return most == counts.end() ? ItemColor::Red : most->color;
}

// Shock waves.

void Match3Game::AffectOuterCircleWithExplosion(IntVector2 centre, int radius, float shockWaveOffset) {
  const Vector3 from = LocalPositionOfCenter(centre);
  IntVector2 corner{radius, radius};
  for (Slot* slot : Affected(centre - corner, centre + corner,
                             [&](int x, int y) { return Ring(centre, {x, y}) == radius; })) {
    Vector3 way = slot->localPositionOfCenter() - from;
    slot->offsetPosition = slot->positionIntegrator.currentPosition =
        way == Vector3(0) ? way : glm::normalize(way) * shockWaveOffset;
  }
}

}  // namespace QvMatch3
