#include "game/economy/EnergyManager.h"

#include <algorithm>
#include <cmath>

#include "game/core/Ticks.h"
#include "game/economy/EnergyControlConfig.h"
#include "game/economy/PlayerInventory.h"
#include "game/economy/TimedItem.h"
#include "game/persistence/NoNews.h"
#include "game/profile/QvPlayerSettings.h"

using Item = PlayerInventory::Item;

namespace {

const EnergyControlConfig& Config() {
  return *EnergyControlConfig::instance();
}

ProtoModels::OwnedItemDAO* LimitedFreeEnergy() {
  return PlayerInventory::instance()->owned.GetItemWithName(std::string(ToText(Item::FreeEnergyLimited)));
}

}  // namespace

int EnergyControlConfig::energyPointPerCoin() const {
  float points = maxEnergy / static_cast<float>(totalCoin);
  if (points != std::trunc(points)) {
    Log::Warning("maxEnergy can not be devided by energyCoin exactly!");
  }
  return static_cast<int>(points);
}

// Current state.

float EnergyManager::GetCurrentEnergyValue() {
  const auto& document = *QvPlayerSettings::instance()->Model();
  float energy = document.energy, missing = Config().maxEnergy - energy;
  if (missing <= 0) return energy;

  int64_t passed = Clock::LocalTicks() - document.lastTimeTookEnergy;
  if (passed < 0) {  // the clock was put back: nothing is gained, and energy regenerates from now on
    const NoNews ofClocks;
    SetEnergy(energy);
    return energy;
  }
  double seconds = static_cast<double>(passed) / Ticks::perSecond;
  return energy + static_cast<float>(std::min<double>(seconds / Config().secondsToRefreshPoint, missing));
}

float EnergyManager::GetCurrentEnergyPercent() {
  return GetCurrentEnergyValue() / Config().maxEnergy;
}

int EnergyManager::ownedPlayCoins() {
  return static_cast<int>(std::floor(GetCurrentEnergyValue() / Config().CoinsToEnergy(1)));
}

bool EnergyManager::isFullLives() {
  return ownedPlayCoins() >= Config().totalCoin;
}

float EnergyManager::secPerCoin() {
  const EnergyControlConfig& config = Config();
  return config.maxEnergy * static_cast<float>(config.secondsToRefreshPoint) /
         static_cast<float>(config.totalCoin);
}

float EnergyManager::secToNextCoin() {
  if (isFullLives()) return 0;
  float grown = GetCurrentEnergyPercent() * static_cast<float>(Config().totalCoin);
  return secPerCoin() * (static_cast<float>(ownedPlayCoins() + 1) - grown);
}

int64_t EnergyManager::TimeSpanTillEnergyFull() {
  double missing = std::max(0.0f, Config().maxEnergy - GetCurrentEnergyValue());
  return static_cast<int64_t>(missing * Config().secondsToRefreshPoint * Ticks::perSecond);
}

bool EnergyManager::HasEnergyForOneLife() {
  return isFreeEnergy() || ownedPlayCoins() > 0;
}

bool EnergyManager::HasEnoughEnergy(float energyNeededToHave) {
  return isFreeEnergy() || energyNeededToHave <= GetCurrentEnergyValue();
}

bool EnergyManager::isUnlimitedInfiniteEnergy() {
  return PlayerInventory::instance()->IsOwned(std::string(ToText(Item::FreeEnergy)));
}

bool EnergyManager::isLimitedFreeEnergyActive() {
  auto* item = LimitedFreeEnergy();
  return item && IsActive(*item);
}

int64_t EnergyManager::limitedEnergyTimespanLeft() {
  return ActiveTimespanLeft(LimitedFreeEnergy());
}

// Changes.

void EnergyManager::SetEnergy(float energy) {
  QvPlayerSettings::instance()->SetEnergy(energy, Clock::LocalTicks());
}

void EnergyManager::SetOwnedPlayCoins(int coins) {
  SetEnergy(Config().CoinsToEnergy(coins));
}

void EnergyManager::FillEnergy() {
  if (GetCurrentEnergyValue() < Config().maxEnergy) SetEnergy(Config().maxEnergy);
}

void EnergyManager::GainEnergy(float energyToGain) {
  SetEnergy(GetCurrentEnergyValue() + energyToGain);
}

void EnergyManager::SpendLifeIfNotFreeEnergy() {
  if (!isFreeEnergy()) SetOwnedPlayCoins(std::max(0, ownedPlayCoins() - 1));
}

void EnergyManager::AddLifeIfNotFreeEnergy() {
  if (!isFreeEnergy()) SetOwnedPlayCoins(ownedPlayCoins() + 1);
}

void EnergyManager::SpendEnergy(float energyToSpend) {
  if (!isFreeEnergy()) SetEnergy(std::max(0.0f, GetCurrentEnergyValue() - energyToSpend));
}

void EnergyManager::ConsumeCoin(int coinAmount) {
  if (isFreeEnergy() || coinAmount <= 0) return;
  QvPlayerSettings::instance()->IncreaseSessionCoins(coinAmount);
  AddCoins(-coinAmount);
}

void EnergyManager::AddCoins(int coinAmount) {
  float life = Config().CoinsToEnergy(1);
  float energy = std::max(0.0f, GetCurrentEnergyValue() + Config().CoinsToEnergy(coinAmount));
  if (energy > Config().maxEnergy) energy = life * std::floor(energy / life);
  SetEnergy(energy);
}

void EnergyManager::UpdateLimitedEnergy(float passedTimeSec) {
  if (!isLimitedFreeEnergyActive()) return;
  auto& item = *LimitedFreeEnergy();
  item.lastCheckTime = std::max({item.purchaseTime, item.lastCheckTime, Clock::LocalTicks()});
  item.timeLeft -= static_cast<int64_t>(double{passedTimeSec} * Ticks::perSecond);
  PlayerInventory::instance()->owned.Save();
}
