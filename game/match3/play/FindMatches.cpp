#include "game/match3/play/FindMatches.h"

#include <algorithm>
#include <array>

#include "game/match3/board/Match3Board.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/Chip.h"

namespace QvMatch3 {
namespace {

using Type = Connection::ConnectionType;

constexpr size_t shortestLine = 3, lineForRocket = 4, lineForDiscoBall = 5;

}  // namespace

// Lines and squares.

ItemColor Connection::itemColor() const {
  return slotsList.empty() ? ItemColor::Unknown : slotsList.front()->chip()->itemColor;
}

bool Connection::ContainsPosition(IntVector2 position) const {
  return std::ranges::find(slotsList, position, &Slot::position) != slotsList.end();
}

bool Connection::IsIntersecting(const Connection& other) const {
  return std::ranges::any_of(slotsList, [&](Slot* slot) { return Contains(other.slotsList, slot); });
}

// Islands.

bool Island::HasLine(size_t atLeast) const {
  return std::ranges::any_of(connectionsList, [&](const Connection* c) {
    return c->type != Type::Square && c->slotsList.size() >= atLeast;
  });
}

bool Island::HasLine(Type type, size_t atLeast) const {
  return std::ranges::any_of(connectionsList, [&](const Connection* c) {
    return c->type == type && c->slotsList.size() >= atLeast;
  });
}

bool Island::isDiscoBall() const {
  return HasLine(lineForDiscoBall);
}

bool Island::isBomb() const {
  return HasLine(Type::Horizontal, shortestLine) && HasLine(Type::Vertical, shortestLine);
}

bool Island::isRocket() const {
  return HasLine(lineForRocket);
}

bool Island::isHorizontalRocket() const {
  return HasLine(Type::Vertical, lineForRocket);  // it flies across the line that made it
}

ChipType Island::powerupToCreate() const {
  if (isDiscoBall()) return ChipType::DiscoBall;
  if (isBomb()) return ChipType::Bomb;
  if (isRocket()) return isHorizontalRocket() ? ChipType::HorizontalRocket : ChipType::VerticalRocket;
  return isSeakingMissle() ? ChipType::SeekingMissle : ChipType::Unknown;
}

const Connection* Island::squareConnection() const {
  auto found = std::ranges::find(connectionsList, Type::Square, &Connection::type);
  return found == connectionsList.end() ? nullptr : *found;
}

const std::vector<Slot*>& Island::allSlots() {
  slotsList.clear();
  for (const Connection* connection : connectionsList) {
    for (Slot* slot : connection->slotsList) AddOnce(slotsList, slot);
  }
  return slotsList;
}

bool Island::ContainsPosition(IntVector2 position) const {
  return std::ranges::any_of(connectionsList,
                             [&](const Connection* c) { return c->ContainsPosition(position); });
}

void Island::AddConnection(Connection& connection) {
  const Connection* square = squareConnection();
  if (connection.type == Type::Square && square && square->IsIntersecting(connection)) return;
  connectionsList.push_back(&connection);
}

Island* Matches::GetIsland(IntVector2 position) const {
  return board_ && board_->IsInBoard(position) ? islandsMap_[static_cast<size_t>(board_->Index(position))]
                                               : nullptr;
}

// The search.

void FindMatches::Init(const Match3Board& board) {
  board_ = matches_.board_ = &board;
  matches_.islandsMap_.assign(board.slots.size(), nullptr);
}

bool FindMatches::CanParticipateInMatch(const Slot* slot) {
  return slot && slot->chip() && slot->chip()->canFormColorMatches() && !slot->isSlotMatchingSuspended();
}

Matches& FindMatches::FindAllMatches() {
  if (!matches_.islands.empty()) std::ranges::fill(matches_.islandsMap_, nullptr);
  matches_.connectionsList.clear();
  matches_.islands.clear();
  usedConnections_ = usedIslands_ = 0;

  const IntVector2 size = board_->size;
  canMatch_.clear();
  for (const Slot* slot : board_->slots) canMatch_.push_back(CanParticipateInMatch(slot));
  for (int y = 0; y < size.y; ++y) ScanLine({0, y}, IntVector2::right, size.x);
  for (int x = 0; x < size.x; ++x) ScanLine({x, 0}, IntVector2::up, size.y);
  for (int x = 0; x + 1 < size.x; ++x) {
    for (int y = 0; y + 1 < size.y; ++y) ScanSquare({x, y});
  }
  for (Connection* connection : matches_.connectionsList) Join(*connection);
  return matches_;
}

void FindMatches::ScanLine(IntVector2 start, IntVector2 step, int length) {
  current_.type = step == IntVector2::right ? Type::Horizontal : Type::Vertical;
  current_.slotsList.clear();
  for (int i = 0; i < length; ++i) {
    const auto index = static_cast<size_t>(board_->Index(start + step * i));
    Slot* slot = board_->slots[index];
    const bool canMatch = canMatch_[index];
    const bool isGoingOn =
        canMatch && (current_.slotsList.empty() ||
                     slot->chip()->itemColor == current_.slotsList.front()->chip()->itemColor);
    if (!isGoingOn) Keep();
    if (canMatch) current_.slotsList.push_back(slot);
  }
  Keep();
}

void FindMatches::ScanSquare(IntVector2 corner) {
  const auto first = static_cast<size_t>(board_->Index(corner));
  const auto width = static_cast<size_t>(board_->size.x);
  const std::array<size_t, 4> cells{first, first + 1, first + width, first + width + 1};
  if (!std::ranges::all_of(cells, [&](size_t cell) {
        return canMatch_[cell] &&
               board_->slots[cell]->chip()->itemColor == board_->slots[first]->chip()->itemColor;
      }))
    return;
  current_.type = Type::Square;
  for (size_t cell : cells) current_.slotsList.push_back(board_->slots[cell]);
  Keep();
}

void FindMatches::Keep() {
  if (current_.isUsable()) {
    if (usedConnections_ == connections_.size()) connections_.emplace_back();
    Connection& kept = connections_[usedConnections_++];
    kept = current_;
    matches_.connectionsList.push_back(&kept);
  }
  current_.slotsList.clear();
}

// Puts it into the island that it touches. When it touches several, they become one: the first.
void FindMatches::Join(Connection& connection) {
  Island* island = nullptr;
  for (Slot* slot : connection.slotsList) {
    Island* found = matches_.GetIsland(slot->position);
    if (!found || found == island) continue;
    if (!island) {
      island = found;
      continue;
    }
    for (Connection* moved : found->connectionsList) {
      island->AddConnection(*moved);
      for (const Slot* covered : moved->slotsList) MapTo(nullptr, *covered);  // until below
    }
    std::erase(matches_.islands, found);
  }
  if (island) {
    island->AddConnection(connection);
  } else {
    if (usedIslands_ == islands_.size()) islands_.emplace_back();
    island = &islands_[usedIslands_++];
    island->isFromSwap = false;
    island->connectionsList.assign(1, &connection);
    matches_.islands.push_back(island);
  }
  for (const Connection* of : island->connectionsList) {
    for (const Slot* slot : of->slotsList) MapTo(island, *slot);
  }
}

void FindMatches::MapTo(Island* island, const Slot& slot) {
  matches_.islandsMap_[static_cast<size_t>(board_->Index(slot.position))] = island;
}

}  // namespace QvMatch3
