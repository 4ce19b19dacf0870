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
constexpr int noColor = -1;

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

  colors_.clear();
  for (const Slot* slot : board_->slots)
    colors_.push_back(CanParticipateInMatch(slot) ? static_cast<int>(slot->chip()->itemColor) : noColor);
  const auto width = static_cast<size_t>(board_->size.x), cells = colors_.size();
  for (size_t row = 0; row < cells; row += width) ScanLine(Type::Horizontal, row, row + width, 1);
  for (size_t column = 0; column < width; ++column) ScanLine(Type::Vertical, column, column + cells, width);
  for (size_t column = 0; column + 1 < width; ++column) {
    for (size_t row = 0; row + width < cells; row += width) ScanSquare(row + column);
  }
  for (Connection* connection : matches_.connectionsList) Join(*connection);
  return matches_;
}

// Scans the cells from `first` up to `end`, which is not included. `step` is the distance from
// one to the next.
void FindMatches::ScanLine(Type type, size_t first, size_t end, size_t step) {
  for (size_t next; first != end; first = next) {
    for (next = first + step; next != end && colors_[next] == colors_[first];) next += step;
    if (colors_[first] == noColor || next - first < shortestLine * step) continue;
    Connection& line = AddConnection(type);
    for (size_t cell = first; cell != next; cell += step) line.slotsList.push_back(board_->slots[cell]);
  }
}

void FindMatches::ScanSquare(size_t corner) {
  const auto above = corner + static_cast<size_t>(board_->size.x);
  const std::array<size_t, 4> cells{corner, corner + 1, above, above + 1};
  const int color = colors_[corner];
  if (color == noColor || !std::ranges::all_of(cells, [&](size_t cell) { return colors_[cell] == color; }))
    return;
  Connection& square = AddConnection(Type::Square);
  for (size_t cell : cells) square.slotsList.push_back(board_->slots[cell]);
}

Connection& FindMatches::AddConnection(Type type) {
  if (usedConnections_ == connections_.size()) connections_.emplace_back();
  Connection& added = connections_[usedConnections_++];
  added.type = type;
  added.slotsList.clear();
  matches_.connectionsList.push_back(&added);
  return added;
}

// Adds the connection to the island that it touches, or to a new one. Several islands that it touches are
// merged into the first.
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
      for (const Slot* covered : moved->slotsList) MapTo(nullptr, *covered);  // mapped again below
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
