// The player's document, "player.bytes". It is shared with the maker's other games. This game uses the fields
// that have a comment, and keeps all others unchanged when it loads and saves the document. Times are in
// ticks of 100 ns since the year 1.
#pragma once

#include "game/models/Record.h"
#include "game/models/heritage/CitiesData.h"
#include "game/models/heritage/CollectableItemsModel.h"
#include "game/models/heritage/LootCratesModel.h"
#include "game/models/heritage/MultiplayerRoomsData.h"
#include "game/models/heritage/MultiplayerStats.h"
#include "game/models/heritage/PlayerCards.h"
#include "game/models/heritage/PlayerDetails.h"
#include "game/models/heritage/PlayerTrainingStats.h"

namespace ProtoModels {

enum class HandednessSettings : int32_t { RightHand, LeftHand, Last = LeftHand };

enum class SkillType : int32_t { Serve, Defence, Setup, Attack, Last = Attack };

enum class TrainingType : int32_t { Attribute, Skill, Last = Skill };

// Determines the player's variation in each experiment. A bucket is drawn once, from 0 to 99.
struct ExperimentsData final {
  struct ExperimentData final {
    Text guid;
    bool isNewUserOnExperiment = false;  // the player was new when the experiment began
    bool isBucketSet = false;
    int32_t userBucket = 0;

    FIELD_NUMBERS((1, guid), (2, isNewUserOnExperiment), (3, isBucketSet), (4, userBucket))
  };

  int32_t userBucket = 0;  // for experiments that don't have their own
  List<ExperimentData> experiments;
  bool isUserBucketSet = false;

  FIELD_NUMBERS((1, userBucket), (2, experiments), (3, isUserBucketSet))
};

// A credited purchase with real money.
struct InAppPurchaseDAO final {
  int32_t coins = 0;
  bool purchasedSomething = false;  // always true in this game
  Text productId;
  int64_t timeUtc = 0;
  Text receipt;  // the store's token; purchases with a known token are never credited again
  Text tag;

  FIELD_NUMBERS((1, coins), (2, purchasedSomething), (3, productId), (4, timeUtc), (5, receipt), (6, tag))
};

struct SkillLevel final {
  SkillType type = SkillType::Serve;
  float level = 0;
  int32_t skillTypeInt = 0;  // like type, for skills added later

  FIELD_NUMBERS((1, type), (2, level), (3, skillTypeInt))
};

struct Training final {
  TrainingType trainingType = TrainingType::Attribute;
  int32_t statIndex = 0;
  float statVal = 0;

  FIELD_NUMBERS((1, trainingType), (2, statIndex), (3, statVal))
};

struct UsedItemProperty final {
  int32_t type = 0;
  Text activeId;

  FIELD_NUMBERS((1, type), (2, activeId))
};

struct PlayerModel final {
  struct GivenGiftsData final {
    int32_t lastStageWhenGivenGift = 0;

    FIELD_NUMBERS((1, lastStageWhenGivenGift))
  };

  struct PlayerProfileData final {
    int64_t timeLastSet = 0;
    Text fbPlayerId;
    Text avatarImageUrl;
    Text playerName;
    Text playerFlag;
    Text lastKnowPid;
    bool isPidKnown = false;
    bool isFbDataKnown = false;

    FIELD_NUMBERS((1, timeLastSet), (2, fbPlayerId), (3, avatarImageUrl), (4, playerName), (5, playerFlag),
                  (6, lastKnowPid), (7, isPidKnown), (8, isFbDataKnown))
  };

  // One session.
  struct UsageData final {
    int64_t timeSessionStart = 0;
    int64_t lastTimeSessionExit = 0;
    int64_t timeCameBack = 0;
    int64_t countTimesCameBack = 0;
    int32_t coinsUsed = 0;
    int32_t levelsPassed = 0;

    FIELD_NUMBERS((1, timeSessionStart), (2, lastTimeSessionExit), (3, timeCameBack), (4, countTimesCameBack),
                  (5, coinsUsed), (6, levelsPassed))
  };

  bool shownTutorial = false;
  bool playerRatedApp = false;
  int32_t coinCount = 0;
  bool shownMainMenuTutorial = false;
  int32_t score = 0;
  int32_t leagueGamesPlayed = 0;
  int32_t arcadeGamesPlayed = 0;
  bool playerLikedFacebookPage = false;
  int32_t coins = 0;  // changed only by the wallet, like vessikDollars and diamonds
  bool starsForCoinsTipShown = false;
  int64_t creationTime = 0;  // UTC
  int32_t usedShoe = 0;
  int32_t usedRacket = 0;
  int32_t numBalls = 0;
  int64_t lastBallsDelivery = 0;
  bool leagueTutorialShown = false;
  bool spinTutorialShown = false;
  bool multiplayerMatchPlayed = false;
  int32_t multiplayerWins = 0;   // counts for the experience
  int32_t multiplayerLoses = 0;  // counts for the experience
  int64_t timeStartedCollectingPoints = 0;
  int64_t countryPoints = 0;
  int64_t rankingsScore = 0;
  int64_t competitionStart = 0;
  int64_t competitionEnd = 0;
  int32_t usedCourt = 0;
  int32_t usedLook = 0;
  int32_t usedCameraView = 0;
  List<SkillLevel> skills;
  int32_t skillPoints = 0;
  List<ActiveTraining> trainings;
  Text name;  // the player's
  int32_t flag = 0;
  List<ActiveTraining> trainingsCooldown;
  List<ActiveTraining> trainingsToDisplay;
  List<CharacterLookProperty> look;
  bool lookChosen = false;
  int64_t lastTimeTookEnergy = 0;  // when the lives last changed
  float energy = 0;                // the lives
  float energyDrinkCount = 0;
  bool energyDrinkGiven = false;
  int32_t version = 0;               // of this document
  List<InAppPurchaseDAO> purchases;  // in the order made
  bool notificationsOff = false;
  float eloRating = 0;
  int64_t idNum = 0;
  int64_t timeToNextFreeCoins = 0;
  float gamesWon = 0;
  int64_t timeToNextDailyCoins = 0;
  int32_t DailyCoinsCount = 0;
  List<std::string> multiplayerMessages;
  int32_t vessikDollars = 0;  // the second currency
  int32_t practiceModeGamesPlayed = 0;
  int32_t x01ModeGamesPlayed = 0;
  int32_t aroundTheClockGamesPlayed = 0;
  int32_t aiGamesPlayed = 0;
  int32_t passAndPlayGamesPlayed = 0;
  Text pid;
  int32_t coinsSinceLastSync = 0;
  int32_t dollarsSinceLastSync = 0;
  float gamesWonSinceLastSync = 0;
  int32_t aimTutorialShownTimes = 0;
  int32_t markTutorialShownTimes = 0;
  int32_t coinsSinceLastSyncAtSync = 0;
  int32_t dollarsSinceLastSyncAtSync = 0;
  float gamesWonSinceLastSyncAtSync = 0;
  bool shownCloudSyncLogin = false;
  List<SkillLevel> attributes;
  int64_t timeToTrainingFinished = 0;
  List<Training> activeTraining;
  int32_t genderSelect = 0;
  bool sfxOff = false;            // the player wants no sounds
  bool musicOff = false;          // the player wants no music
  int64_t lastTimeMoodBoost = 0;  // local time of the creation
  float mood = 0;                 // 0.5 from the creation on
  bool hasLoggedIntoFacebook = false;
  List<UsedItemProperty> usedItems;
  bool hasShownTrainingTutorial = false;
  bool canCloudSync = false;  // the player allows it
  float sfxVolume = 0;        // set at the creation
  float musicVolume = 0;      // set at the creation
  int32_t diamonds = 0;       // the stars
  HandednessSettings handedness = HandednessSettings::RightHand;
  int64_t timeWhenLastCollectedFreeCoins = 0;
  int64_t timeWhenLastCollectedDailyCoins = 0;  // local time of the last daily gift
  bool multiplayerTutorialShown = false;
  int32_t timesCollectedFreeCoins = 0;  // number of daily gifts so far
  bool isPromotedUser = false;
  Nested<ExperimentsData> experiments;  // the experiments keep a pointer to this record
  bool isFreeEnergyGiven = false;
  Nested<PlayerCards> playerCards;
  float ambientVolume = 0;  // set at the creation; old documents get sfxVolume
  int32_t rankLevel = 0;
  int32_t rankExperience = 0;
  Nested<AchivementsDAO> achievements;
  int32_t rankLevelFloat = 0;
  double rankLevelDouble = 0;  // the level from which the experience was derived
  int64_t totalCashWon = 0;
  bool disableReplays = false;
  int64_t rankExperienceLong = 0;       // the experience
  bool acceptedTermsOfService = false;  // asked at every start until accepted
  Nested<LootCratesModel> lootCratesModel;
  Nested<CollectableItemsModel> collectableItems;
  int64_t maxReportedTime = 0;
  Nested<MultiplayerRoomsData> multiplayerRoomsData;
  Nested<PlayerProfileData> profileData;
  List<std::string> selectedCues;
  Text selectedPoolCueConfig;
  Nested<PlayerTrainingStats> trainingStats;
  bool disableProfileImageInMultiplayer = false;
  bool disableFacebookNameInMultiplayer = false;
  int32_t lastPolicyUpdateShown = 0;
  Text analyticsGuid;
  Text language;
  Nested<CityBossesData> cityBossesData;
  Nested<CitiesData> citiesData;
  List<UsageData> usageDataList;  // the last one counts the coins spent
  bool isFirstReplayUsed = false;
  Nested<MultiplayerStats> multiplayerStats;
  Nested<GivenGiftsData> givenGiftsData;  // the stage of the last gift
  bool isTestUser = false;                // plays to test the game
  int32_t ic = 0;
  int32_t ic1 = 0;
  int32_t ic2 = 0;
  Text facebookPlayerId;  // the signed-in account; empty after a sign-in with Apple
  Text applePlayerId;     // the same, for Apple

  FIELD_NUMBERS((1, shownTutorial), (2, playerRatedApp), (3, coinCount), (4, shownMainMenuTutorial),
                (5, score), (6, leagueGamesPlayed), (7, arcadeGamesPlayed), (8, playerLikedFacebookPage),
                (9, coins), (10, starsForCoinsTipShown), (11, creationTime), (12, usedShoe), (13, usedRacket),
                (14, numBalls), (15, lastBallsDelivery), (16, leagueTutorialShown), (17, spinTutorialShown),
                (18, multiplayerMatchPlayed), (19, multiplayerWins), (20, multiplayerLoses),
                (21, timeStartedCollectingPoints), (22, countryPoints), (23, rankingsScore),
                (24, competitionStart), (25, competitionEnd), (26, usedCourt), (27, usedLook),
                (28, usedCameraView), (29, skills), (30, skillPoints), (31, trainings), (32, name),
                (33, flag), (34, trainingsCooldown), (35, trainingsToDisplay), (36, look), (37, lookChosen),
                (38, lastTimeTookEnergy), (39, energy), (40, energyDrinkCount), (41, energyDrinkGiven),
                (42, version), (43, purchases), (44, notificationsOff), (45, eloRating), (46, idNum),
                (47, timeToNextFreeCoins), (48, gamesWon), (49, timeToNextDailyCoins), (50, DailyCoinsCount),
                (51, multiplayerMessages), (52, vessikDollars), (53, practiceModeGamesPlayed),
                (54, x01ModeGamesPlayed), (55, aroundTheClockGamesPlayed), (56, aiGamesPlayed),
                (57, passAndPlayGamesPlayed), (58, pid), (59, coinsSinceLastSync), (60, dollarsSinceLastSync),
                (61, gamesWonSinceLastSync), (62, aimTutorialShownTimes), (63, markTutorialShownTimes),
                (64, coinsSinceLastSyncAtSync), (65, dollarsSinceLastSyncAtSync),
                (66, gamesWonSinceLastSyncAtSync), (67, shownCloudSyncLogin), (68, attributes),
                (69, timeToTrainingFinished), (70, activeTraining), (71, genderSelect), (72, sfxOff),
                (73, musicOff), (74, lastTimeMoodBoost), (75, mood), (76, hasLoggedIntoFacebook),
                (77, usedItems), (78, hasShownTrainingTutorial), (79, canCloudSync), (80, sfxVolume),
                (81, musicVolume), (82, diamonds), (83, handedness), (84, timeWhenLastCollectedFreeCoins),
                (85, timeWhenLastCollectedDailyCoins), (86, multiplayerTutorialShown),
                (87, timesCollectedFreeCoins), (88, isPromotedUser), (89, experiments),
                (90, isFreeEnergyGiven), (91, playerCards), (92, ambientVolume), (93, rankLevel),
                (94, rankExperience), (95, achievements), (96, rankLevelFloat), (98, rankLevelDouble),
                (99, totalCashWon), (100, disableReplays), (101, rankExperienceLong),
                (102, acceptedTermsOfService), (103, lootCratesModel), (104, collectableItems),
                (105, maxReportedTime), (111, multiplayerRoomsData), (112, profileData), (113, selectedCues),
                (114, selectedPoolCueConfig), (115, trainingStats), (119, disableProfileImageInMultiplayer),
                (120, disableFacebookNameInMultiplayer), (121, lastPolicyUpdateShown), (122, analyticsGuid),
                (123, language), (124, cityBossesData), (125, citiesData), (126, usageDataList),
                (127, isFirstReplayUsed), (128, multiplayerStats), (129, givenGiftsData), (130, isTestUser),
                (132, ic), (133, ic1), (134, ic2), (135, facebookPlayerId), (136, applePlayerId))
};

}  // namespace ProtoModels
