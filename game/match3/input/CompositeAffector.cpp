#include "game/match3/input/CompositeAffector.h"

#include <algorithm>

#include "game/match3/input/CombineChipAffectors.h"
#include "game/match3/input/DiscoChipAffectors.h"
#include "game/match3/input/MatchChipAffector.h"
#include "game/match3/input/PowerupChipAffectors.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/tuning/Reaches.h"

namespace QvMatch3 {

void CompositeAffector::SwipedSlot::SetMatch(Island* island) {
  matchingSlots.clear();
  if (!island) return;
  matchingSlots = island->allSlots();
  isCreatingPowerup = island->isCreatingPowerup();
}

// The choice of previews.

void CompositeAffector::Init(std::vector<SwipedSlot> swipedSlots) {
  Clear();
  swipedSlots_ = std::move(swipedSlots);
  std::vector<Slot*> ignoreSlots;
  for (const SwipedSlot& swiped : swipedSlots_) {
    ignoreSlots.push_back(swiped.slot);
    ignoreSlots.insert(ignoreSlots.end(), swiped.matchingSlots.begin(), swiped.matchingSlots.end());
  }
  for (const SwipedSlot& swiped : swipedSlots_) AddAffectorsFor(swiped, ignoreSlots);

  // Pieces that match nothing are also shown moving.
  const SwipedSlot& first = swipedSlots_.front();
  if (first.cameFromPosition && std::ranges::none_of(swipedSlots_, &SwipedSlot::isMatching))
    Add<MatchChipAffector>(
        MatchChipAffector::InitArguments{.cameFromPosition = first.cameFromPosition,
                                         .otherChipToMove = swipedSlots_.back().slot->chip(),
                                         .originSlot = first.slot});
}

void CompositeAffector::AddAffectorsFor(const SwipedSlot& swiped, const std::vector<Slot*>& ignoreSlots) {
  if (swiped.isDiscoCombine) {
    Add<DiscoChipAffector>(*swiped.slot, *swiped.mixSlot);
  } else if (swiped.mixSlot) {
    AddMix(swiped);
  } else if (swiped.slot->chip() && swiped.slot->chip()->isPowerup()) {
    AddPowerup(*swiped.slot);
  } else if (swiped.isMatching()) {
    Add<MatchChipAffector>(MatchChipAffector::InitArguments{.cameFromPosition = swiped.cameFromPosition,
                                                            .otherChipToMove = swiped.otherChipToMove,
                                                            .originSlot = swiped.slot,
                                                            .isCreatingPowerup = swiped.isCreatingPowerup,
                                                            .matchingSlots = swiped.matchingSlots,
                                                            .ignoreSlots = ignoreSlots});
  }
}

void CompositeAffector::AddMix(const SwipedSlot& swiped) {
  Slot& mixSlot = *swiped.mixSlot;
  Add<CombineChipAffectors>(*swiped.slot, mixSlot);
  switch (CombineTypeOf(swiped.slot->chip(), mixSlot.chip())) {
    case CombineType::DiscoBallSeekingMissle:
    case CombineType::DiscoBallRocket:
    case CombineType::DiscoBallBomb: {
      const bool isDiscoFirst = swiped.slot->chip()->chipType == ChipType::DiscoBall;
      return Add<DiscoChipCombineWithPowerupAffector>(isDiscoFirst ? *swiped.slot : mixSlot,
                                                      isDiscoFirst ? mixSlot : *swiped.slot);
    }
    case CombineType::DoubleRocket:
      return Add<PowerCrossChipAffector>(mixSlot, Reaches::doubleRocket);
    case CombineType::RocketBomb:
      return Add<PowerCrossChipAffector>(mixSlot, Reaches::rocketWithBomb);
    case CombineType::DoubleBomb:
      return Add<BombChipAffector>(mixSlot, BombChipAffector::PowerupType::Block);
    case CombineType::RocketSeekingMissle:
    case CombineType::BombSeekingMissle:
      return Add<BombChipAffector>(mixSlot, BombChipAffector::PowerupType::Seeking);
    default:
      return;
  }
}

void CompositeAffector::AddPowerup(Slot& slot) {
  switch (slot.chip()->chipType) {
    case ChipType::SeekingMissle:
      return Add<BombChipAffector>(slot, BombChipAffector::PowerupType::Seeking);
    case ChipType::Bomb:
      return Add<BombChipAffector>(slot, BombChipAffector::PowerupType::Bomb);
    case ChipType::VerticalRocket:
      return Add<LineChipAffector>(slot, IntVector2::up);
    case ChipType::HorizontalRocket:
      return Add<LineChipAffector>(slot, IntVector2::right);
    default:
      return;
  }
}

// The duration.

float CompositeAffector::minAffectorDuration() const {
  float most = 0;
  for (const SwipedSlot& swiped : swipedSlots_) most = std::max(most, MinDurationOf(swiped));
  return most;
}

float CompositeAffector::MinDurationOf(const SwipedSlot& swiped) const {
  const Match3Settings& tuning = game_.tuning;
  const SwipeAffectorSettings& settings = tuning.swipeAffectorSettings;
  const Chip* chip = swiped.slot->chip();
  if (chip && chip->chipType == ChipType::DiscoBall) return tuning.discoBallAffectorSettings.minDuration;
  if (swiped.mixSlot) return settings.minAffectorDurationMix;
  if (chip && chip->isPowerup()) {
    const bool isAtOnce = chip->chipType == ChipType::Bomb && tuning.playerInputSettings.disableBombLighting;
    return isAtOnce ? 0 : tuning.seekingMissleAffectorSettings.minAffectorDuration;
  }
  if (!swiped.isMatching()) return 0;
  return swiped.isCreatingPowerup ? settings.minAffectorDurationPowerup : settings.minAffectorDuration;
}

bool CompositeAffector::canFinish(bool isInHurry) const {
  return (isInHurry || affectorDuration_ >= minAffectorDuration()) &&
         std::ranges::all_of(chipAffectors_, [](auto& affector) { return affector->canFinish(); });
}

bool CompositeAffector::wantsToEnd() const {
  const SwipeAffectorSettings& settings = game_.tuning.swipeAffectorSettings;
  return settings.hasMaxAffectorDuration && affectorDuration_ > settings.maxMaxAffectorDuration &&
         std::ranges::none_of(swipedSlots_, [](const SwipedSlot& swiped) { return swiped.mixSlot; });
}

// All previews together.

void CompositeAffector::OnUpdate() {
  affectorDuration_ += game_.board.currentFrameTime;
  for (auto& affector : chipAffectors_) affector->Update();
}

void CompositeAffector::Clear() {
  affectorDuration_ = 0;
  for (auto& affector : chipAffectors_) affector->Clear();
  chipAffectors_.clear();
}

void CompositeAffector::Cancel() {
  affectorDuration_ = 0;
  for (auto& affector : chipAffectors_) affector->Cancel();
  chipAffectors_.clear();
}

void CompositeAffector::ReleaseLocks() {
  for (auto& affector : chipAffectors_) affector->ReleaseLocks();
}

void CompositeAffector::ApplyLocks() {
  for (auto& affector : chipAffectors_) affector->ApplyLocks();
}

void CompositeAffector::AddToSwitchSlotArguments(SwitchSlotsArguments& arguments) {
  arguments.affectorDuration = affectorDuration_;
  for (auto& affector : chipAffectors_) affector->AddToInputAffectorExport(*arguments.affectorExport);
}

}  // namespace QvMatch3
