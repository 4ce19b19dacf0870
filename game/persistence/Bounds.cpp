#include "game/persistence/Bounds.h"

#include <algorithm>

namespace ProtoModels {
namespace {

// Far more than a player can reach, and the sum of two still fits into 32 bits.
constexpr int64_t mostOfAnything = 1'000'000'000;
constexpr int64_t lastMoment = 3'155'378'975'999'999'999;  // in ticks: the end of the year 9999
constexpr float mostEnergy = 1'000'000;

template <class... Number>
void Hold(int64_t least, int64_t most, Number&... numbers) {
  ((numbers = static_cast<Number>(std::clamp<int64_t>(numbers, least, most))), ...);
}

template <class Item>
void HoldItems(List<Item>& items) {
  for (auto& item : items) {
    Hold(0, lastMoment, item->purchaseTime, item->lastCheckTime);
    Hold(-lastMoment, lastMoment, item->timeLeft, item->totalDuration);
    Hold(-mostOfAnything, mostOfAnything, item->count);
  }
}

}  // namespace

void KeepWithinBounds(PlayerModel& player) {
  player.energy = player.energy > 0 ? std::min(player.energy, mostEnergy) : 0;  // also if it is NaN
  Hold(0, lastMoment, player.lastTimeTookEnergy, player.timeWhenLastCollectedDailyCoins);
  Hold(0, mostOfAnything, player.timesCollectedFreeCoins);
  if (player.givenGiftsData) Hold(0, mostOfAnything, player.givenGiftsData->lastStageWhenGivenGift);
  for (auto& session : player.usageDataList) Hold(-mostOfAnything, mostOfAnything, session->coinsUsed);
}

void KeepWithinBounds(OwnedItemsDAO& inventory) {
  HoldItems(inventory.ownedItems);
  HoldItems(inventory.usedItems);
}

void KeepWithinBounds(Match3Stages& progress) {
  Hold(0, mostOfAnything, progress.passedStages);
  for (auto& stage : progress.stages) Hold(0, mostOfAnything, stage->timesPlayed);
}

void KeepWithinBounds(AppRateDAO& questions) {
  Hold(0, mostOfAnything, questions.playerGamesSinceLastRate, questions.timesRateShown,
       questions.stagesPassedSinceLastRate);
}

}  // namespace ProtoModels
