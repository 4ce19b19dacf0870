// Collectable items in the player's document: cues, cards, chalks and varieties. The decorating inventory
// uses its variety items too.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct CollectableItemsModel final {
  struct ConsumableChalk final {
    Text name;
    int32_t numOwned = 0;

    FIELD_NUMBERS((1, name), (2, numOwned))
  };

  struct ConsumableChalks final {
    List<ConsumableChalk> chalks;

    FIELD_NUMBERS((1, chalks))
  };

  struct Deck final {
    List<std::string> items;  // names of cards, in the order of the deck

    FIELD_NUMBERS((1, items))
  };

  struct Item final {
    Text name;
    float level = 0;
    int32_t currentLevelCollectedCount = 0;
    int32_t totalCollectedCount = 0;
    bool hasBeenLookedAt = false;
    int64_t timeOfLastRepair = 0;
    int32_t numOfGamesSinceLastRepair = 0;
    bool isBeingRepaired = false;
    bool hasBeenUnlocked = false;
    bool hasBeenUsed = false;
    bool hasArrived = false;
    int64_t timeWhenImportStarted = 0;
    bool needsToArrive = false;  // still on its way
    int64_t timeWhenGotNewCueTicks = 0;
    bool needsToBeUnlockedByCollectingMinCards = false;
    int32_t totalNumberOfMultiplayerGamesPlayed = 0;
    int64_t timeWhenStartedUpgradingTics = 0;
    bool isUpgrading = false;
    int32_t upgradingLevel = 0;
    int32_t lastSeenUpgradeLevel = 0;

    FIELD_NUMBERS((1, name), (2, level), (3, currentLevelCollectedCount), (4, totalCollectedCount),
                  (5, hasBeenLookedAt), (6, timeOfLastRepair), (7, numOfGamesSinceLastRepair),
                  (8, isBeingRepaired), (9, hasBeenUnlocked), (10, hasBeenUsed), (11, hasArrived),
                  (12, timeWhenImportStarted), (13, needsToArrive), (14, timeWhenGotNewCueTicks),
                  (15, needsToBeUnlockedByCollectingMinCards), (16, totalNumberOfMultiplayerGamesPlayed),
                  (17, timeWhenStartedUpgradingTics), (18, isUpgrading), (19, upgradingLevel),
                  (20, lastSeenUpgradeLevel))
  };

  struct TimeLimitedCard final {
    Text cardName;
    int32_t numberAvailable = 0;
    int32_t numberPurchased = 0;
    bool cardPlaced = false;
    bool noCardAvailable = false;
    bool wasUnlockedWithPayment = false;
    bool hasBeenLookedAt = false;

    FIELD_NUMBERS((1, cardName), (2, numberAvailable), (3, numberPurchased), (4, cardPlaced),
                  (5, noCardAvailable), (6, wasUnlockedWithPayment), (7, hasBeenLookedAt))
  };

  struct TimeLimitedCards final {
    List<TimeLimitedCard> cards;
    int64_t timeWhenLastChanged = 0;

    FIELD_NUMBERS((1, cards), (2, timeWhenLastChanged))
  };

  struct VarietyItem final {
    Text name;
    int32_t varietyIndex = 0;
    bool owned = false;

    FIELD_NUMBERS((1, name), (2, varietyIndex), (3, owned))
  };

  struct VarietyItems final {
    List<VarietyItem> items;

    FIELD_NUMBERS((1, items))
  };

  List<Item> items;
  Nested<TimeLimitedCards> timeLimitedCards;
  Nested<ConsumableChalks> consumableChalks;
  Nested<Deck> cardDeck;
  Nested<VarietyItems> varietyItems;

  FIELD_NUMBERS((1, items), (2, timeLimitedCards), (3, consumableChalks), (4, cardDeck), (5, varietyItems))
};

}  // namespace ProtoModels
