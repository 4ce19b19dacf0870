#include "game/match3/play/PotentialMatches.h"

#include <algorithm>

#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {
namespace {

// Where a fitting piece may come from, in the order of the search.
constexpr std::array<IntVector2, 4> directions{IntVector2::right, IntVector2::left, IntVector2::up,
                                               IntVector2::down};
constexpr size_t OppositeOf(size_t direction) {
  return direction ^ 1;
}

}  // namespace

void PotentialMatches::FindPotentialMatches(const Match3Game& game) {
  const IntVector2 size = game.board.size;
  std::swap(cells_, cellsBefore_);
  ReadCells(game.board);
  if (cells_ == cellsBefore_) return;

  sets_.clear();
  isInMatch_.assign(cells_.size(), false);
  const auto row = static_cast<size_t>(rowLength_);
  for (int y = 0; y < size.y; ++y) {
    for (int x = 0; x + 2 < size.x; ++x) {
      const size_t at = CellAt(x, y);
      TryWindow<3>({at, at + 1, at + 2}, ConnectionType::Horizontal);
    }
  }
  for (int x = 0; x < size.x; ++x) {
    for (int y = 0; y + 2 < size.y; ++y) {
      const size_t at = CellAt(x, y);
      TryWindow<3>({at, at + row, at + 2 * row}, ConnectionType::Vertical);
    }
  }
  for (int x = 0; x + 1 < size.x; ++x) {
    for (int y = 0; y + 1 < size.y; ++y) {
      const size_t at = CellAt(x, y);
      TryWindow<4>({at, at + row, at + 1, at + row + 1}, ConnectionType::Square);
    }
  }
  JoinSets();
}

void PotentialMatches::ReadCells(const Match3Board& board) {
  rowLength_ = board.size.x + 1;
  cells_.assign(static_cast<size_t>(rowLength_ * (board.size.y + 2)), {});
  for (const Slot* slot : board.slots) {
    if (!slot) continue;
    const IntVector2 position = slot->position;
    Cell& cell = cells_[CellAt(position.x, position.y)];
    cell.canMove = !slot->isSlotSwapSuspended();
    const Chip* chip = slot->chip();
    if (chip && chip->canFormColorMatches() && (cell.canMove || !slot->isSlotMatchingSuspended()))
      cell.color = static_cast<int16_t>(chip->itemColor);

    for (const SlotComponent* component : slot->components) {
      if (component->kind != SlotComponent::Kind::Other) continue;  // most slots hold nothing else
      for (size_t i = 0; i < directions.size(); ++i) {
        if (!component->isBlockingDirection(directions[i])) continue;
        const IntVector2 beyond = position + directions[i];
        cell.isWalled[i] = cells_[CellAt(beyond.x, beyond.y)].isWalled[OppositeOf(i)] = true;
      }
    }
  }
}

IntVector2 PotentialMatches::PositionOf(size_t cell) const {
  const int index = static_cast<int>(cell);
  return {index % rowLength_, index / rowLength_ - 1};
}

template <size_t N>
void PotentialMatches::TryWindow(const std::array<size_t, N>& window, ConnectionType type) {
  // All cells but one must have the same colour. If the first two agree, it is theirs; otherwise it
  // is the third's.
  const int16_t first = cells_[window[0]].color;
  const int16_t color = first == cells_[window[1]].color ? first : cells_[window[2]].color;
  if (color == noColor) return;

  size_t missing = 0;  // 0 means none, as that cell is outside the board
  for (size_t at : window) {
    if (isInMatch_[at]) return;
    if (cells_[at].color == color) continue;
    if (missing) return;
    missing = at;
  }
  if (!missing) {
    for (size_t at : window) isInMatch_[at] = true;
    if (type == ConnectionType::Square) return;
    const size_t step = window[1] - window[0];
    for (size_t at = window[N - 1] + step; cells_[at].color == color; at += step) isInMatch_[at] = true;
    return;
  }
  if (!cells_[missing].canMove) return;

  SlotsSet set{.positionOfSlotMissingForMatch = PositionOf(missing),
               .isMissingSlotColored = cells_[missing].color != noColor,
               .itemColor = static_cast<ItemColor>(color),
               .connectionType = type};
  for (size_t i = 0; i < directions.size(); ++i) {
    const IntVector2 from = set.positionOfSlotMissingForMatch + directions[i];
    const size_t at = CellAt(from.x, from.y);
    if (cells_[at].color == color && cells_[at].canMove && !cells_[missing].isWalled[i] && !isInMatch_[at] &&
        std::ranges::find(window, at) == window.end())
      set.slotsThatCanSwipeToMatch.push_back(from);
  }
  if (set.slotsThatCanSwipeToMatch.empty()) return;
  for (size_t at : window) {
    if (at != missing) set.sameColorSlots.push_back(PositionOf(at));
  }
  sets_.push_back(set);
}

// A square is never joined with other windows, and counts only if the same swap completes no line.
void PotentialMatches::JoinSets() {
  moves_.clear();
  for (size_t i = 0; i < sets_.size(); ++i) {
    const IntVector2 missing = sets_[i].positionOfSlotMissingForMatch;
    for (IntVector2 swipe : sets_[i].slotsThatCanSwipeToMatch) {
      auto isKnown = [&](const CompoundSlotsSet& move) {
        return move.swipeSlot == swipe && move.positionOfSlotMissingForMatch() == missing;
      };
      if (std::ranges::any_of(moves_, isKnown)) continue;
      CompoundSlotsSet& move = moves_.emplace_back();
      move.swipeSlot = swipe;
      move.slotsSets.push_back(&sets_[i]);
      for (size_t j = i + 1; j < sets_.size() && sets_[j].connectionType != ConnectionType::Square; ++j) {
        if (sets_[j].positionOfSlotMissingForMatch == missing &&
            std::ranges::find(sets_[j].slotsThatCanSwipeToMatch, swipe) !=
                sets_[j].slotsThatCanSwipeToMatch.end())
          move.slotsSets.push_back(&sets_[j]);
      }
    }
  }
  matchesList_.clear();
  for (CompoundSlotsSet& move : moves_) matchesList_.push_back(&move);
}

const std::vector<PotentialMatches::CompoundSlotsSet*>& PotentialMatches::FilterForType(MatchType type) {
  filteredList_.clear();
  for (CompoundSlotsSet* move : matchesList_) {
    if (move->matchType() == type) filteredList_.push_back(move);
  }
  return filteredList_;
}

const std::vector<PotentialMatches::CompoundSlotsSet*>& PotentialMatches::FilterForTypeCompleatingGoals(
    const Match3Game& game) {
  filteredList_.clear();
  for (CompoundSlotsSet* move : matchesList_) {
    if (move->GetActionScore(game).goalsCount > 0) filteredList_.push_back(move);
  }
  return filteredList_;
}

// One move.

bool PotentialMatches::SlotsSet::HasCarpet(const Match3Game& game) const {
  auto isOnCarpet = [&](IntVector2 position) { return game.GetSlot(position)->canCarpetSpreadFromHere(); };
  return std::ranges::any_of(sameColorSlots, isOnCarpet) ||
         (isMissingSlotColored && isOnCarpet(positionOfSlotMissingForMatch));
}

bool PotentialMatches::CompoundSlotsSet::HasCarpet(const Match3Game& game) const {
  return std::ranges::any_of(slotsSets, [&](const SlotsSet* set) { return set->HasCarpet(game); });
}

int PotentialMatches::CompoundSlotsSet::CountOfType(ConnectionType type) const {
  return static_cast<int>(std::ranges::count(slotsSets, type, &SlotsSet::connectionType));
}

PotentialMatches::MatchType PotentialMatches::CompoundSlotsSet::matchType() const {
  const int rows = CountOfType(ConnectionType::Horizontal), columns = CountOfType(ConnectionType::Vertical);
  if (std::max(rows, columns) > 2) return MatchType::DiscoBall;
  if (rows > 0 && columns > 0) return MatchType::Bomb;
  if (std::max(rows, columns) > 1) return MatchType::Rocket;
  return rows + columns == 0 ? MatchType::SeekingMissle : MatchType::Match;
}

ChipType PotentialMatches::CompoundSlotsSet::createdPowerup() const {
  switch (matchType()) {
    case MatchType::DiscoBall:
      return ChipType::DiscoBall;
    case MatchType::Bomb:
      return ChipType::Bomb;
    case MatchType::Rocket:  // the match itself creates the other kind
      return CountOfType(ConnectionType::Horizontal) < 2 ? ChipType::VerticalRocket
                                                         : ChipType::HorizontalRocket;
    case MatchType::SeekingMissle:
      return ChipType::SeekingMissle;
    default:
      return ChipType::RandomChip;
  }
}

// A cell that lies in several windows counts once for each of them.
ActionScore PotentialMatches::CompoundSlotsSet::GetActionScore(const Match3Game& game) const {
  ActionScore score{.powerupsCreated = matchType() != MatchType::Match};
  const bool isHavingCarpet = HasCarpet(game);
  Slot* missing = game.GetSlot(positionOfSlotMissingForMatch());
  Slot* swiped = game.GetSlot(swipeSlot);
  for (const SlotsSet* set : slotsSets) {
    score += game.goals.ActionScoreForDestroyingSwitchingSlots(missing, swiped, isHavingCarpet, true);
    for (IntVector2 position : set->sameColorSlots)
      score += game.goals.ActionScoreForDestroyingSlot(game.GetSlot(position), isHavingCarpet, true);
  }
  return score;
}

}  // namespace QvMatch3
