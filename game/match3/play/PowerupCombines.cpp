#include "game/match3/play/PowerupCombines.h"

#include <algorithm>

#include "game/match3/pieces/Chip.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/tuning/Reaches.h"

namespace QvMatch3 {
namespace {

bool IsValidPowerupInSlot(const Slot& slot) {
  return slot.chip() && slot.chip()->isPowerup() && !slot.isSlotSwapSuspended();
}

bool IsPartnerOf(ChipType powerupType, const Slot& slot) {
  if (powerupType != ChipType::DiscoBall) return IsValidPowerupInSlot(slot);
  return slot.chip() && (slot.chip()->isPowerup() || slot.chip()->canFormColorMatches()) &&
         !slot.isLockedForDiscoBomb() && !slot.isSlotSwapSuspended();
}

}  // namespace

void PowerupCombines::Fill(const Match3Game& game) {
  combines.clear();
  for (Slot* slot : game.board.slots) {
    if (!slot || !IsValidPowerupInSlot(*slot)) continue;
    const ChipType type = slot->chip()->chipType;
    for (Slot* neighbour : slot->neigbourSlots()) {
      if (!IsPartnerOf(type, *neighbour) || slot->isSwipeSuspendedTo(*neighbour)) continue;
      combines.push_back({slot, neighbour});
      if (type != ChipType::DiscoBall) combines.push_back({neighbour, slot});
    }
  }
}

const std::vector<const PowerupCombines::PowerupCombine*>& PowerupCombines::FilterCombines(CombineType type) {
  filteredCombines_.clear();
  for (const PowerupCombine& combine : combines) {
    if (combine.combineType() == type) filteredCombines_.push_back(&combine);
  }
  return filteredCombines_;
}

// A single combination.

CombineType PowerupCombines::PowerupCombine::combineType() const {
  return CombineTypeOf(powerupSlot->chip(), exchangeSlot->chip());
}

PowerupCombines::PowerupCombine::Effect PowerupCombines::PowerupCombine::EffectOf(CombineType type,
                                                                                  Match3Game& game) const {
  const IntVector2 centre = exchangeSlot->position;
  Effect effect;
  auto addArea = [&](ChipType powerup, IntVector2 position) {
    const std::vector<Slot*>& area = game.GetAreaOfEffect(powerup, position);
    effect.slots.insert(effect.slots.end(), area.begin(), area.end());
  };
  auto addAreasOfBestColor = [&](ChipType powerup, ChipType nextPowerup) {  // the two types alternate
    const auto& slots = game.SlotsInDiscoBallDestroy(game.BestItemColorForDiscoBomb(true), true);
    for (const Slot* slot : slots) {
      addArea(powerup, slot->position);
      std::swap(powerup, nextPowerup);
    }
    return static_cast<int>(slots.size());
  };

  switch (type) {
    case CombineType::DoubleSeekingMissle:
      return {game.GetAreaOfEffect(ChipType::SeekingMissle, centre), 3};
    case CombineType::DoubleRocket:
      return {game.GetCross(centre, Reaches::doubleRocket)};
    case CombineType::RocketBomb:
      return {game.GetCross(centre, Reaches::rocketWithBomb)};
    case CombineType::DoubleBomb:
      return {game.GetArea(centre, Reaches::doubleBomb)};
    case CombineType::DoubleDiscoBall:
      return {game.GetAllPlayingSlots()};
    case CombineType::DiscoBallColor:
      if (!exchangeSlot->chip()->canFormColorMatches()) return {};  // it holds the ball itself
      return {game.SlotsInDiscoBallDestroy(exchangeSlot->chip()->itemColor, false)};

    case CombineType::DiscoBallSeekingMissle:
      effect.missiles = addAreasOfBestColor(ChipType::SeekingMissle, ChipType::SeekingMissle);
      return effect;
    case CombineType::DiscoBallRocket:
      addAreasOfBestColor(ChipType::HorizontalRocket, ChipType::VerticalRocket);
      return effect;
    case CombineType::DiscoBallBomb:
      addAreasOfBestColor(ChipType::Bomb, ChipType::Bomb);
      return effect;

    case CombineType::RocketSeekingMissle:
    case CombineType::BombSeekingMissle: {
      const Slot* other =
          powerupSlot->chip()->chipType == ChipType::SeekingMissle ? exchangeSlot : powerupSlot;
      const ChipType carried = other->chip()->chipType;
      addArea(ChipType::SeekingMissle, centre);
      const auto& targets = game.goals.BestSlotsForSeekingMissle(game, *exchangeSlot);
      if (!targets.empty()) addArea(carried, targets.front()->position);
      return effect;
    }
    case CombineType::Unknown:
      break;
  }
  return {};
}

ActionScore PowerupCombines::PowerupCombine::GetActionScore(Match3Game& game) const {
  const CombineType type = combineType();
  const Effect effect = EffectOf(type, game);
  const bool isHavingCarpet = std::ranges::any_of(effect.slots, &Slot::canCarpetSpreadFromHere);
  ActionScore score{.goalsCount = effect.missiles};
  for (Slot* slot : effect.slots) {
    score +=
        game.goals.ActionScoreForDestroyingSlot(slot, isHavingCarpet, type == CombineType::DiscoBallColor);
  }
  return score;
}

}  // namespace QvMatch3
