#include "game/match3/levels/LevelFlow.h"

#include <algorithm>
#include <map>

namespace QvMatch3 {
namespace {

using Cell = LevelFlow::Cell;
using Cells = LevelFlow::Cells;

Gravity GravityOf(const Cell& cell) {
  auto& settings = cell.gravitySettings;
  return {settings.up, settings.down, settings.left, settings.right};
}

}  // namespace

LevelFlow::LevelFlow(const LevelDefinition& level)
    : level_(level), belts_(level.GetConveyorBelts()), portals_(level.GetAllPortals()) {
  for (auto& cell : level.boardSlots()) {
    if (At(cell.position)) cells_.push_back(&cell);
  }
}

const Cell* LevelFlow::At(IntVector2 position) const {
  if (!HasSlot(position)) return nullptr;
  const Cell* cell = level_.GetSlot(position);
  bool isTaken = cell->IsTakenForGood(level_) || cell->holeBlocker;
  return isTaken && !IsOnBelt(*cell) ? nullptr : cell;  // a belt carries it away
}

Cells LevelFlow::FallsTo(const Cell& from) const {
  Cells next;
  auto add = [&](const Cell* to, IntVector2 out, IntVector2 in) {
    if (to && !IsClosed(from, out) && !IsClosed(*to, -in)) next.push_back(to);
  };
  const Gravity gravity = GravityOf(from);
  for (IntVector2 force : gravity.forceDirections()) {
    IntVector2 position = from.position + force;
    if (from.gravitySettings.canJumpWithGravity) {
      while (level_.GetSlot(position) && !HasSlot(position)) position += force;
    }
    add(At(position), force, force);
  }
  for (auto& portal : portals_) {
    if (portal.entranceSlot == &from && IsPassable(portal)) next.push_back(portal.exitSlot);
  }
  return next;
}

bool LevelFlow::IsPassable(const LevelDefinition::Portal& portal) const {
  if (!portal.isValid() || !At(portal.entranceSlot->position) || !At(portal.exitSlot->position)) return false;
  const Gravity before = GravityOf(*portal.entranceSlot), beyond = GravityOf(*portal.exitSlot);
  return !before.forceDirections().empty() && !beyond.forceDirections().empty() &&
         !IsClosed(*portal.entranceSlot, before.forceDirections().front()) &&
         !IsClosed(*portal.exitSlot, -beyond.forceDirections().front());
}

Cells LevelFlow::SlidesTo(const Cell& from) const {
  Cells next;
  for (auto& slide : GravityOf(from).sandflowDirections()) {
    const Cell* to = At(from.position + slide.offset());
    if (to && GravityOf(*to).IsLettingIn(slide) && IsSlideOpen(from.position, slide)) next.push_back(to);
  }
  return next;
}

Cells LevelFlow::BeltOf(const Cell& cell) const {
  Cells carried;
  for (auto& belt : belts_.conveyorBeltList) {
    if (!belt.IsContaining(cell.position)) continue;
    for (auto& run : belt.segmentList)
      carried.insert(carried.end(), run.slotList.begin(), run.slotList.end());
  }
  return carried;
}

std::set<const Cell*> LevelFlow::ReachedFrom(Cells starts, bool withSwaps) const {
  std::set<const Cell*> reached(starts.begin(), starts.end());
  auto add = [&](const Cells& cells) {
    for (const Cell* cell : cells) {
      if (reached.insert(cell).second) starts.push_back(cell);
    }
  };
  while (!starts.empty()) {
    const Cell* from = starts.back();
    starts.pop_back();
    add(FallsTo(*from));
    add(SlidesTo(*from));
    add(BeltOf(*from));
    if (!withSwaps) continue;
    for (IntVector2 side : IntVector2::upDownLeftRight) {
      const Cell* next = At(from->position + side);
      if (next && !IsWallBetween(from->position, next->position)) add({next});
    }
  }
  return reached;
}

Cells LevelFlow::FindCircle() const {
  enum class State { New, OnTheWay, Done };
  std::map<const Cell*, State> states;
  Cells way;
  auto follow = [&](auto& follow, const Cell* cell) -> bool {
    State& state = states[cell];
    if (state == State::Done) return false;
    if (state == State::OnTheWay) {
      way.erase(way.begin(), std::ranges::find(way, cell));
      return true;
    }
    state = State::OnTheWay;
    way.push_back(cell);
    for (const Cells& next : {FallsTo(*cell), SlidesTo(*cell)}) {
      for (const Cell* to : next) {
        if (follow(follow, to)) return true;
      }
    }
    way.pop_back();
    state = State::Done;
    return false;
  };
  for (const Cell* cell : cells_) {
    if (follow(follow, cell)) return way;
  }
  return {};
}

bool LevelFlow::HasSlot(IntVector2 position) const {
  const Cell* cell = level_.GetSlot(position);
  return cell && belts_.HasSlot(*cell);
}

// Whether a wall closes this side of the cell. Walls on a belt don't count, since they move on.
bool LevelFlow::IsClosed(const Cell& cell, IntVector2 side) const {
  auto& walls = cell.wallSettings;
  bool isWalled = (walls.up && side == IntVector2::up) || (walls.down && side == IntVector2::down) ||
                  (walls.left && side == IntVector2::left) || (walls.right && side == IntVector2::right);
  return isWalled && !IsOnBelt(cell);
}

bool LevelFlow::IsWallBetween(IntVector2 from, IntVector2 to) const {
  auto closes = [&](IntVector2 position, IntVector2 side) {
    return HasSlot(position) && IsClosed(*level_.GetSlot(position), side);
  };
  return closes(from, to - from) || closes(to, from - to);
}

// Contents slide past a hole. A wall stops them if the other route is blocked, too.
bool LevelFlow::IsSlideOpen(IntVector2 from, const Gravity::SandflowDirection& slide) const {
  IntVector2 to = from + slide.offset();
  bool isWalled = false;
  auto isBlocked = [&](IntVector2 corner) {
    bool wall = IsWallBetween(from, corner) || IsWallBetween(corner, to);
    isWalled |= wall;
    return wall || !HasSlot(corner);
  };
  bool besideBlocked = isBlocked(from + slide.direction);
  bool belowBlocked = isBlocked(from + slide.forceDirection);
  return !(besideBlocked && belowBlocked && isWalled);
}

}  // namespace QvMatch3
