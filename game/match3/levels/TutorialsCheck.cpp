// Checks that any move is possible, and that the moves of tutorials work. While a tutorial is shown, nothing
// else on the board can be moved or matched, so a tutorial move that does nothing would stop the game.
//
// Only the first tutorial finds the board as the level draws it. For later ones, the pieces are unknown, but
// their cells must lie in line, too.
#include <algorithm>

#include "game/match3/kinds/Lists.h"
#include "game/match3/levels/LevelCheckParts.h"

namespace QvMatch3 {
namespace {

using Cell = LevelFlow::Cell;
using Places = std::vector<IntVector2>;

// Whether a line of three or a square goes through the centre. isHolding tells which places have
// the right colour.
template <class Test>
bool HoldMatch(Test isHolding, IntVector2 centre) {
  auto has = [&](IntVector2 step) { return isHolding(centre + step); };
  for (IntVector2 way : {IntVector2::right, IntVector2::up}) {
    if ((has(way) && (has(2 * way) || has(-way))) || (has(-way) && has(-2 * way))) return true;
  }
  for (IntVector2 side : IntVector2::leftRight) {
    for (IntVector2 next : IntVector2::upDown) {
      if (has(side) && has(next) && has(side + next)) return true;
    }
  }
  return false;
}

class TutorialCheck {
 public:
  TutorialCheck(const LevelInCheck& check, const LevelDefinition::TutorialMatch& match, bool isFirst)
      : check_(check),
        match_(match),
        isFirst_(isFirst),
        start_(match.slotToSwipe),
        end_(match.exchangeSlot) {}

  bool IsOnBoard() const {
    return check_.flow.HasSlot(start_) && check_.flow.HasSlot(end_) &&
           std::ranges::all_of(match_.matchingSlots,
                               [&](IntVector2 place) { return check_.flow.HasSlot(place); });
  }

  // The move must tap or swap a powerup, or swap two pieces so that one of them matches.
  bool DoesSomething() const {
    if (start_ == end_)
      return !isFirst_ || (IsPowerup(TypeAt(start_)) && TypeAt(start_) != ChipType::DiscoBall);
    bool areNeighbours = std::ranges::count(IntVector2::upDownLeftRight, end_ - start_) > 0;
    if (!areNeighbours || check_.flow.IsWallBetween(start_, end_)) return false;
    if (isFirst_) {
      if (At(start_).isMoveSuspended(check_.level) || At(end_).isMoveSuspended(check_.level)) return false;
      if (IsPowerup(TypeAt(start_)) || IsPowerup(TypeAt(end_))) return true;
    } else if (std::ranges::all_of(match_.matchingSlots,
                                   [&](auto place) { return place == start_ || place == end_; })) {
      return true;  // powerups that were made before
    }
    return IsMatchAfterMove(start_, end_) || IsMatchAfterMove(end_, start_);
  }

 private:
  const LevelInCheck& check_;
  const LevelDefinition::TutorialMatch& match_;
  const bool isFirst_;
  const IntVector2 start_, end_;

  const Cell& At(IntVector2 place) const { return *check_.level.GetSlot(place); }
  ChipType TypeAt(IntVector2 place) const { return At(place).chipType; }

  bool IsMatchAfterMove(IntVector2 from, IntVector2 to) const {
    Places same;
    for (IntVector2 place : match_.matchingSlots) {
      if (place != from && place != to && IsSameColor(place, from)) same.push_back(place);
    }
    return HoldMatch([&](IntVector2 place) { return Contains(same, place); }, to);
  }

  bool IsSameColor(IntVector2 a, IntVector2 b) const {
    if (!isFirst_) return true;
    auto isKnown = [&](const Cell& cell) {
      return CanFormColorMatches(cell.chipType) && !cell.isFormingMatchesSuspended(check_.level) &&
             cell.itemColor <= ItemColor::Gray;
    };
    return isKnown(At(a)) && isKnown(At(b)) && At(a).itemColor == At(b).itemColor;
  }
};

}  // namespace

void CheckMoves(const LevelInCheck& check) {
  const LevelFlow& flow = check.flow;
  auto canMatch = [&](IntVector2 from, IntVector2 to) {
    auto isHolding = [&](IntVector2 place) { return place != from && flow.At(place); };
    return flow.At(from) && !flow.IsWallBetween(from, to) && HoldMatch(isHolding, to);
  };
  for (const Cell* to : flow.cells()) {
    for (IntVector2 side : IntVector2::upDownLeftRight) {
      if (canMatch(to->position + side, to->position)) return;
    }
  }
  check.mistakes.Add({}, "the board is so small that no swap can ever match");
}

void CheckTutorials(const LevelInCheck& check) {
  auto& matches = check.level.tutorialMatches;
  for (size_t i = 0; i < matches.size(); ++i) {
    if (!matches[i].isEnabled) continue;
    const TutorialCheck move(check, matches[i], i == 0);
    Places places = matches[i].matchingSlots;
    AddOnce(places, matches[i].slotToSwipe);
    AddOnce(places, matches[i].exchangeSlot);
    if (!move.IsOnBoard()) {
      check.mistakes.Add(places, "part of tutorial move ", i + 1, " is outside the board's cells");
    } else if (!move.DoesSomething()) {
      check.mistakes.Add(places, "tutorial move ", i + 1, " makes no match and uses no powerup");
    }
  }
}

}  // namespace QvMatch3
