// Defines when the game gives gifts:
//
//   gifts          a gift box, each time enough stages have been passed since the last one
//   buildupBooster boosters for the next stage, after several stages passed in a row
//   dailyGifts     one per day, in order; the last one is repeated
//
// The player's progress towards them is stored in the player's document and saved with each change. Save a
// gift together with the note that it was given (SavedTogether).
#pragma once

#include <vector>

#include "game/core/Singletons.h"
#include "game/core/Ticks.h"
#include "game/economy/Gift.h"

class GiftsDefinitionDB : public AssetSingleton<GiftsDefinitionDB> {
 public:
  struct GiftDefinition {
    int stagesPassedToGive = 0;  // since the previous gift
    GiftsDefinition gifts;

    int previousStagePassedToGive = 0, totalStagesPassedToGive = 0;  // since the first stage

    FIELDS(stagesPassedToGive, gifts)

    struct StagesPassedDescriptor {
      int currentStagesPassed = 0, stagesNeededToPass = 0;
    };
    StagesPassedDescriptor stagesPassedDescriptor() const;
    float progress() const;  // 0 to 1
    bool isAvailableToCollect() const { return progress() >= 1; }
    void ClaimGifts() const;  // marks it as given, so that the next one is current
  };

  struct BuildupBooster {
    struct BoosterGift {
      int totalGamesWonInARow = 0;  // needed for this gift
      std::vector<QvMatch3::BoosterConfig> boosterConfig;
      int level = 0;  // position in the list, from 1

      FIELDS(totalGamesWonInARow, boosterConfig)
    };
    bool isEnabled = false;
    int minStageBeforeEnabled = 0;
    std::vector<BoosterGift> boosters;  // ordered by totalGamesWonInARow

    FIELDS(isEnabled, minStageBeforeEnabled, boosters)

    const BoosterGift* GetBoosterGift() const;  // for the current stage; may be null
    const BoosterGift* GetBoosterGiftForLevel(int level) const;
    int currentBoosterLevel() const;  // 0: no gift
  };

  struct DailyGifts {
    struct DailyGift {
      GiftsDefinition gifts;
      int index = 0;

      FIELDS(gifts)
    };
    int hoursTillDailyCoinsAvailable = 18;  // never read
    std::vector<DailyGift> gifts;

    FIELDS(hoursTillDailyCoinsAvailable, gifts)

    bool IsGot() const;                         // whether today's gift was taken
    bool IsGot(int index) const;                // whether that day's card is shown as taken
    bool IsSelected(int index) const;           // whether it is today's
    int currentGiftIndex() const;               // not limited to the length of the list
    const DailyGift* currentDailyGift() const;  // the same all day; null if there are no gifts
    void OnClaimedDailyCoins(int64_t moment = Clock::LocalTicks()) const;  // at most once a day

   private:
    int CardOfToday() const;
  };

  // Totals over several gifts.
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

  const GiftDefinition* currentGift() const;  // the next one; null if all have been given
  CombinedGifts GetCombinedGiftsTillStage(int stageIndex) const;
};
