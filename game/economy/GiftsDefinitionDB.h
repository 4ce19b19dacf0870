// When the game gives something away:
//
//   gifts          a gift box, each time that enough stages have been passed since the last one
//   buildupBooster boosters for the next stage, after stages that were passed one after the other
//   dailyGifts     one a day, in their order; the last one again and again
//
// How far the player is stands in his document, and is saved with each change. Whoever gives a gift saves it
// together with the note that it was given.
#pragma once

#include <vector>

#include "game/core/Singletons.h"
#include "game/core/Ticks.h"
#include "game/economy/Gift.h"

class GiftsDefinitionDB : public AssetSingleton<GiftsDefinitionDB> {
 public:
  struct GiftDefinition {
    int stagesPassedToGive = 0;  // since the gift before
    GiftsDefinition gifts;

    int previousStagePassedToGive = 0, totalStagesPassedToGive = 0;  // since the first stage

    FIELDS(stagesPassedToGive, gifts)

    struct StagesPassedDescriptor {
      int currentStagesPassed = 0, stagesNeededToPass = 0;
    };
    StagesPassedDescriptor stagesPassedDescriptor() const;
    float progress() const;  // 0 to 1
    bool isAvailableToCollect() const { return progress() >= 1; }
    void ClaimGifts() const;  // notes that it was given; the next one is current
  };

  struct BuildupBooster {
    struct BoosterGift {
      int totalGamesWonInARow = 0;  // that it takes
      std::vector<QvMatch3::BoosterConfig> boosterConfig;
      int level = 0;  // its place, from 1

      FIELDS(totalGamesWonInARow, boosterConfig)
    };
    bool isEnabled = false;
    int minStageBeforeEnabled = 0;
    std::vector<BoosterGift> boosters;  // the longer the row, the later

    FIELDS(isEnabled, minStageBeforeEnabled, boosters)

    const BoosterGift* GetBoosterGift() const;  // for the current stage, or none
    const BoosterGift* GetBoosterGiftForLevel(int level) const;
    int currentBoosterLevel() const;  // 0: none
  };

  struct DailyGifts {
    struct DailyGift {
      GiftsDefinition gifts;
      int index = 0;

      FIELDS(gifts)
    };
    int hoursTillDailyCoinsAvailable = 18;  // nothing reads it
    std::vector<DailyGift> gifts;

    FIELDS(hoursTillDailyCoinsAvailable, gifts)

    bool IsGot() const;                         // today's
    bool IsGot(int index) const;                // whether that day's card shows as taken
    bool IsSelected(int index) const;           // it is today's
    int currentGiftIndex() const;               // grows beyond the list
    const DailyGift* currentDailyGift() const;  // the same all day; none in an empty list
    void OnClaimedDailyCoins(int64_t moment = Clock::LocalTicks()) const;  // counts once a day

   private:
    int CardOfToday() const;
  };

  // The sums over gifts, of what is counted one by one.
  struct CombinedGifts {
    int bombCount = 0, discoCount = 0, rocketCount = 0;
    int hammerCount = 0, powerHammerCount = 0;
    int coinsCount = 0;
  };

  std::vector<GiftDefinition> gifts;
  DailyGifts dailyGifts;
  BuildupBooster buildupBooster;

  FIELDS(gifts, dailyGifts, buildupBooster)

  void UpdateData() override;

  const GiftDefinition* currentGift() const;  // the next one; none when all have been given
  CombinedGifts GetCombinedGiftsTillStage(int stageIndex) const;
};
