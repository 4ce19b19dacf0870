#include "game/economy/GiftsDefinitionDB.h"

#include <algorithm>

#include "game/match3/stages/Match3StagesDB.h"
#include "game/persistence/NoNews.h"
#include "game/profile/QvPlayerSettings.h"

using QvMatch3::BoosterType;
using QvMatch3::Match3StagesDB;
using QvMatch3::PowerupType;

namespace {

ProtoModels::PlayerModel& Document() {
  return *QvPlayerSettings::instance()->Model();
}

}  // namespace

void GiftsDefinitionDB::UpdateData() {
  for (int passed = 0; GiftDefinition & gift : gifts) {
    gift.previousStagePassedToGive = passed;
    gift.totalStagesPassedToGive = passed += gift.stagesPassedToGive;
  }
  for (int place = 0; auto& gift : buildupBooster.boosters) gift.level = ++place;
  for (int place = 0; auto& gift : dailyGifts.gifts) gift.index = place++;

  int64_t& lastClaim = Document().timeWhenLastCollectedDailyCoins;
  if (lastClaim != 0) return;
  lastClaim = Clock::LocalTicks() - Ticks::perDay;
  const NoNews asked;
  QvPlayerSettings::instance()->Save();
}

// Gifts for passed stages.

const GiftsDefinitionDB::GiftDefinition* GiftsDefinitionDB::currentGift() const {
  int given = QvPlayerSettings::instance()->givenGifts().lastStageWhenGivenGift;
  auto next = std::ranges::find_if(gifts, [&](auto& gift) { return gift.totalStagesPassedToGive > given; });
  return next == gifts.end() ? nullptr : &*next;
}

float GiftsDefinitionDB::GiftDefinition::progress() const {
  int needed = totalStagesPassedToGive - previousStagePassedToGive;
  int passed = Match3StagesDB::instance()->passedStages() - previousStagePassedToGive;
  return needed > 0 ? std::clamp(static_cast<float>(passed) / static_cast<float>(needed), 0.0f, 1.0f) : 0;
}

GiftsDefinitionDB::GiftDefinition::StagesPassedDescriptor
GiftsDefinitionDB::GiftDefinition::stagesPassedDescriptor() const {
  int passed = Match3StagesDB::instance()->passedStages() - previousStagePassedToGive;
  return {std::max(0, passed), stagesPassedToGive};
}

void GiftsDefinitionDB::GiftDefinition::ClaimGifts() const {
  int& given = QvPlayerSettings::instance()->givenGifts().lastStageWhenGivenGift;
  given = std::max(given, totalStagesPassedToGive);
  QvPlayerSettings::instance()->Save();
}

GiftsDefinitionDB::CombinedGifts GiftsDefinitionDB::GetCombinedGiftsTillStage(int stageIndex) const {
  CombinedGifts sum;
  auto countOf = [&](const Gift& gift) -> int* {
    if (gift.giftType == GiftType::Coins) return &sum.coinsCount;
    if (gift.giftType == GiftType::Powerup) {
      return gift.powerupType == PowerupType::Hammer ? &sum.hammerCount : &sum.powerHammerCount;
    }
    if (gift.giftType != GiftType::Booster) return nullptr;
    if (gift.boosterType == BoosterType::BombBooster) return &sum.bombCount;
    if (gift.boosterType == BoosterType::DiscoBooster) return &sum.discoCount;
    return gift.boosterType == BoosterType::VerticalRocketBooster ? &sum.rocketCount : nullptr;
  };
  for (const GiftDefinition& definition : gifts) {
    if (definition.totalStagesPassedToGive > stageIndex) continue;
    for (const Gift& gift : definition.gifts.gifts) {
      if (int* count = countOf(gift)) *count += gift.amount;
    }
  }
  return sum;
}

// Boosters for a row of passed stages.

using BuildupBooster = GiftsDefinitionDB::BuildupBooster;

const BuildupBooster::BoosterGift* BuildupBooster::GetBoosterGift() const {
  auto& stages = *Match3StagesDB::instance();
  if (!isEnabled || stages.passedStages() < minStageBeforeEnabled) return nullptr;
  int row = stages.PassedStagesInRow(minStageBeforeEnabled + 1);
  auto longest = std::find_if(boosters.rbegin(), boosters.rend(),
                              [&](auto& gift) { return row >= gift.totalGamesWonInARow; });
  return longest == boosters.rend() ? nullptr : &*longest;
}

const BuildupBooster::BoosterGift* BuildupBooster::GetBoosterGiftForLevel(int level) const {
  if (level == 0 || boosters.empty()) return nullptr;
  return &boosters[static_cast<size_t>(std::clamp(level, 1, static_cast<int>(boosters.size())) - 1)];
}

int BuildupBooster::currentBoosterLevel() const {
  auto* gift = GetBoosterGift();
  return gift ? gift->level : 0;
}

// A gift each day.

using DailyGifts = GiftsDefinitionDB::DailyGifts;

bool DailyGifts::IsGot() const {
  return Ticks::IsToday(Document().timeWhenLastCollectedDailyCoins);
}

int DailyGifts::currentGiftIndex() const {
  return Document().timesCollectedFreeCoins - (IsGot() ? 1 : 0);
}

int DailyGifts::CardOfToday() const {
  return std::clamp(currentGiftIndex(), 0, std::max(0, static_cast<int>(gifts.size()) - 1));
}

bool DailyGifts::IsSelected(int index) const {
  return index == CardOfToday();
}

// Today's card is ticked as soon as the gift was taken, even if it can be had once more for a video. Without
// the tick, it would look as if the player had received nothing.
bool DailyGifts::IsGot(int index) const {
  return index < CardOfToday() || (index == CardOfToday() && IsGot());
}

const DailyGifts::DailyGift* DailyGifts::currentDailyGift() const {
  return gifts.empty() ? nullptr : &gifts[static_cast<size_t>(CardOfToday())];
}

void DailyGifts::OnClaimedDailyCoins(int64_t moment) const {
  if (IsGot()) return;
  ++Document().timesCollectedFreeCoins;
  Document().timeWhenLastCollectedDailyCoins = moment;
  QvPlayerSettings::instance()->Save();
}
