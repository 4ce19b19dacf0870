// Finds the lines and squares of one colour on a board, and joins those that share a slot into an island. An
// island is destroyed as one match, and its shape decides which powerup it creates.
//
// The next search reuses the objects that hold the results, so an island is valid only until then.
#pragma once

#include <deque>
#include <vector>

#include "game/match3/kinds/ChipType.h"
#include "game/match3/kinds/IntVector2.h"
#include "game/match3/kinds/ItemColor.h"

namespace QvMatch3 {

class Match3Board;
class Slot;

// One line or square.
struct Connection {
  enum class ConnectionType { Vertical, Horizontal, Square };

  std::vector<Slot*> slotsList;
  ConnectionType type = ConnectionType::Vertical;

  ItemColor itemColor() const;  // Unknown if it is empty
  bool ContainsPosition(IntVector2 position) const;
  bool IsIntersecting(const Connection& other) const;
};

struct Island {
  std::vector<Connection*> connectionsList;
  std::vector<Slot*> slotsList;  // filled by allSlots
  bool isFromSwap = false;

  bool isDiscoBall() const;
  bool isBomb() const;
  bool isRocket() const;
  bool isHorizontalRocket() const;
  bool isSeakingMissle() const { return squareConnection(); }
  bool isCreatingPowerup() const { return powerupToCreate() != ChipType::Unknown; }
  ChipType powerupToCreate() const;  // Unknown if it creates none

  const Connection* squareConnection() const;  // the first one
  const std::vector<Slot*>& allSlots();        // without duplicates
  bool ContainsPosition(IntVector2 position) const;

  void AddConnection(Connection& connection);  // ignores a square that overlaps the first one

 private:
  bool HasLine(size_t atLeast) const;
  bool HasLine(Connection::ConnectionType type, size_t atLeast) const;
};

// The result of a search.
class Matches {
 public:
  std::vector<Connection*> connectionsList;  // in the order of the scan
  std::vector<Island*> islands;

  int MatchesCount() const { return static_cast<int>(islands.size()); }
  Island* GetIsland(IntVector2 position) const;  // null if no match covers the cell

 private:
  friend class FindMatches;

  const Match3Board* board_ = nullptr;
  std::vector<Island*> islandsMap_;  // by cell
};

class FindMatches {
 public:
  void Init(const Match3Board& board);
  Matches& FindAllMatches();
  const Matches& matches() const { return matches_; }  // of the last search

  static bool CanParticipateInMatch(const Slot* slot);

 private:
  const Match3Board* board_ = nullptr;
  Matches matches_;
  std::deque<Connection> connections_;  // a pool; the first usedConnections_ are in use
  std::deque<Island> islands_;
  size_t usedConnections_ = 0, usedIslands_ = 0;
  std::vector<int> colors_;  // by cell: the colour of its piece, or -1 if nothing there can match now

  void ScanLine(Connection::ConnectionType type, size_t first, size_t end, size_t step);
  void ScanSquare(size_t corner);
  Connection& AddConnection(Connection::ConnectionType type);
  void Join(Connection& connection);
  void MapTo(Island* island, const Slot& slot);
};

}  // namespace QvMatch3
