// The player's lives, here also called coins: AddCoins(1) gives one. They are kept as energy, which grows
// back as time goes by, also while the game is closed. The document has the energy of the last change and its
// moment; all else follows from the clock.
//
// Each change stores what has grown back so far and starts anew from there. Lives are spent and given back as
// whole ones: what had grown of the next one is lost.
#pragma once

#include "game/core/Singletons.h"

class EnergyManager : public BehaviourSingleton<EnergyManager> {
 public:
  float GetCurrentEnergyValue();
  float GetCurrentEnergyPercent();  // of full lives: 1

  int ownedPlayCoins();  // whole lives; may be more than full ones
  bool isFullLives();
  float secPerCoin();                // that a life needs to grow
  float secToNextCoin();             // 0 with full lives
  int64_t TimeSpanTillEnergyFull();  // ticks

  bool HasEnergyForOneLife();  // or needs none
  bool HasEnoughEnergy(float energyNeededToHave);

  // Lives are unlimited for good, or for a while.
  bool isFreeEnergy() { return isUnlimitedInfiniteEnergy() || isLimitedFreeEnergyActive(); }
  bool isUnlimitedInfiniteEnergy();
  bool isLimitedFreeEnergyActive();
  int64_t limitedEnergyTimespanLeft();  // ticks; negative when there is none

  void SetEnergy(float energy);
  void SetOwnedPlayCoins(int coins);
  void FillEnergy();                    // more than full lives stay
  void GainEnergy(float energyToGain);  // also above full lives

  // None of these does anything while lives are unlimited.
  void SpendLifeIfNotFreeEnergy();
  void AddLifeIfNotFreeEnergy();
  void SpendEnergy(float energyToSpend);
  void ConsumeCoin(int coinAmount);  // counts it in the usage data, too

  void AddCoins(int coinAmount);                  // above full lives only whole ones
  void UpdateLimitedEnergy(float passedTimeSec);  // time that counts, besides the clock's
};
