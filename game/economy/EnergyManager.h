// The player's lives, here also called coins: AddCoins(1) adds one. They are stored as energy, which
// regenerates over time, also while the game is closed. The player's document holds the energy after the last
// change and the time of that change. Everything else is computed from the clock.
//
// Each change first adds the energy regenerated so far. Spending or returning a life keeps only whole lives:
// progress towards the next life is lost.
#pragma once

#include "game/core/Singletons.h"

class EnergyManager : public BehaviourSingleton<EnergyManager> {
 public:
  float GetCurrentEnergyValue();
  float GetCurrentEnergyPercent();  // 1 with full lives

  int ownedPlayCoins();  // whole lives; can exceed the full number
  bool isFullLives();
  float secPerCoin();                // to regenerate one life
  float secToNextCoin();             // 0 with full lives
  int64_t TimeSpanTillEnergyFull();  // ticks

  bool HasEnergyForOneLife();  // also true with unlimited lives
  bool HasEnoughEnergy(float energyNeededToHave);

  // Whether lives are unlimited, permanently or for a limited time.
  bool isFreeEnergy() { return isUnlimitedInfiniteEnergy() || isLimitedFreeEnergyActive(); }
  bool isUnlimitedInfiniteEnergy();
  bool isLimitedFreeEnergyActive();
  int64_t limitedEnergyTimespanLeft();  // ticks; negative if there is none

  void SetEnergy(float energy);
  void SetOwnedPlayCoins(int coins);
  void FillEnergy();                    // never reduces lives above the full number
  void GainEnergy(float energyToGain);  // can exceed full lives

  // These have no effect while lives are unlimited.
  void SpendLifeIfNotFreeEnergy();
  void AddLifeIfNotFreeEnergy();
  void SpendEnergy(float energyToSpend);
  void ConsumeCoin(int coinAmount);  // also counted in the usage data

  void AddCoins(int coinAmount);                  // above full lives, rounded down to whole lives
  void UpdateLimitedEnergy(float passedTimeSec);  // shortens unlimited lives, whatever the clock says
};
