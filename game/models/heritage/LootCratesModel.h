// Loot crates in the player's document: the slots, and what each kind of box has given so far.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct LootCratesModel final {
  enum class LootboxSpeedType : int32_t { def, times2, times4, Last = times4 };

  struct LootBoxProgress final {
    int32_t boxType = 0;
    int32_t subtype = 0;
    float cumulativeNewChance = 0;
    float rareCardsSubcount = 0;
    float epicCardsSubcount = 0;
    int32_t season = 0;
    int32_t numTimesGiven = 0;

    FIELD_NUMBERS((1, boxType), (2, subtype), (3, cumulativeNewChance), (4, rareCardsSubcount),
                  (5, epicCardsSubcount), (6, season), (7, numTimesGiven))
  };

  struct LootSpace final {
    bool isOccupied = false;
    int32_t boxType = 0;
    int64_t timeWhenStartedOpening = 0;
    bool isOpening = false;
    int32_t subtype = 0;
    int32_t season = 0;
    bool isOpened = false;
    bool useServerTime = false;

    FIELD_NUMBERS((1, isOccupied), (2, boxType), (3, timeWhenStartedOpening), (4, isOpening), (5, subtype),
                  (6, season), (7, isOpened), (8, useServerTime))
  };

  List<LootSpace> lootSpaces;
  int32_t additionalNumberOfSpaces = 0;  // slots beyond the usual number
  int64_t lastTimeWhenFreeBoxGiven = 0;
  int32_t numberOFBoxesGiven = 0;
  int32_t progressBoxProgress = 0;
  int32_t maxMultiplayerSeasonReached = 0;
  int64_t lastTimeWhenProgressBoxBecameAvailable = 0;
  int32_t progressBoxesOpenedLast24Hours = 0;
  LootboxSpeedType speedType = LootboxSpeedType::def;
  List<LootBoxProgress> progressList;         // by box
  List<LootBoxProgress> boxTypeProgressList;  // by type of box

  FIELD_NUMBERS((1, lootSpaces), (2, additionalNumberOfSpaces), (3, lastTimeWhenFreeBoxGiven),
                (4, numberOFBoxesGiven), (5, progressBoxProgress), (6, maxMultiplayerSeasonReached),
                (7, lastTimeWhenProgressBoxBecameAvailable), (8, progressBoxesOpenedLast24Hours),
                (9, speedType), (10, progressList), (11, boxTypeProgressList))
};

}  // namespace ProtoModels
