// The multiplayer rooms that a player can enter, and how to connect to them.
#pragma once

#include "game/models/Record.h"
#include "game/models/heritage/SnookerVectors.h"
#include "game/models/heritage/SpreadDefinition.h"

namespace ProtoModels::Snooker {

struct ConnectionDescription final {
  struct ConnectionTry final {
    int32_t numConnectionTries = 0;
    float timeBetweenConnectTries = 0;
    int32_t connectionCriteria = 0;
    float maxSkillLevelDifference = 0;
    Nested<SpreadDefinition::FloatRange> waitInRoom;
    int32_t repeatTimes = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, numConnectionTries), (2, timeBetweenConnectTries), (3, connectionCriteria),
                  (4, maxSkillLevelDifference), (5, waitInRoom), (6, repeatTimes))
  };

  Text name = "";
  List<ConnectionTry> connectionTry = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, name), (2, connectionTry))
};

struct LockCondition final {
  int32_t lockType = 0;
  int32_t numStarsToUnlock = 0;
  int32_t stageIndex = 0;
  Text cueManufacturerName = "";
  Text cueSectionName = "";
  int32_t levelToUnlock = 0;
  List<std::string> achievementsToUnlock = Empty;
  int32_t roomType = 0;
  int32_t playsInRoomType = 0;
  int32_t cuesToUnlock = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, lockType), (2, numStarsToUnlock), (3, stageIndex), (4, cueManufacturerName),
                (5, cueSectionName), (6, levelToUnlock), (7, achievementsToUnlock), (8, roomType),
                (9, playsInRoomType), (10, cuesToUnlock))
};

struct TaskProbability final {
  float probability = 0;
  int32_t typeInt = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, probability), (2, typeInt))
};

struct MultiplayerRooms final {
  struct RoomFormats final {
    struct RoomFormatRange final {
      int32_t minVersion = 0;
      int32_t maxVersion = 0;
      int32_t format = 0;
      UndeclaredFields undeclared;

      FIELD_NUMBERS((1, minVersion), (2, maxVersion), (3, format))
    };

    int32_t defaultFormat = 0;
    List<RoomFormatRange> ranges = Empty;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, defaultFormat), (2, ranges))
  };

  struct RoomInfo final {
    Text roomSprite = "";
    bool useRibbonSprite = false;
    Text ribbonSprite = "";
    Nested<InternalColor> ribbonColor;
    Text coinSprite = "";
    int32_t fee = 0;
    int32_t numBalls = 0;
    int32_t redsConfiguration = 0;
    int32_t numLines = 0;
    bool allIn = false;
    int32_t minStake = 0;
    int32_t maxStake = 0;
    int32_t experienceForWin = 0;
    int32_t experienceForLose = 0;
    Text rankedConnectionName = "";
    int32_t minGamesToPlayBeforeOpen = 0;
    bool canUseTopView = false;
    float aimLengthMult = 0;
    Nested<SpreadDefinition::FloatRange> lengthRange;
    int32_t prize = 0;
    int32_t room = 0;
    Text roomName = "";
    float score = 0;
    int32_t EloRatingK = 0;
    Text overrideWinMsgOnCard = "";
    Text overrideFeeMsgOnCard = "";
    Text arenaName = "";
    int32_t arenaIndex = 0;
    int32_t tableConfigIndex = 0;
    int32_t maxStarRankForEntry = 0;
    float influenceOfSkill = 0;
    float skillOffset = 0;
    float inflounceOfEquipment = 0;
    bool shouldReportToServer = false;
    bool shouldShowIntro = false;
    float stars = 0;
    int32_t starsType = 0;
    float racketInfluence = 0;
    float shoeInfluence = 0;
    Nested<SpreadDefinition::FloatRange> maxSkillDifference;
    Text description = "";
    bool isElite = false;
    bool canUseShear = false;
    Nested<SpreadDefinition> spreadDef;
    int32_t format = 0;
    Nested<RoomFormats> formats;
    bool disableVisualisePower = false;
    Nested<LockCondition> lockCondition;
    Text roomUrl = "";
    Text roomNameExtension = "";
    int32_t aimingType = 0;
    float aimingPressure = 0;
    int32_t minVersion = 0;
    bool showProfilesInGame = false;
    int32_t controlsIndex = 0;
    int32_t gameRules = 0;
    int32_t lootBoxSeason = 0;
    bool giveLootBox = false;
    bool useAimingMultWhenLessThanBalls = false;
    float aimingMultWhenLessThenBalls = 0;
    int32_t minBallsBeforeAimingMult = 0;
    bool useNominatePockets = false;
    bool use8BallNominatePockets = false;
    float rackVelocityMult = 0;
    bool overrideTableConfig = false;
    int32_t physicsTableIndex = 0;
    bool overrideBallScale = false;
    float ballScale = 0;
    int32_t bonusForMySeasonCue = 0;
    int32_t bonusForMySeasonCueMin = 0;
    int32_t bonusForMySeasonCueMax = 0;
    int64_t timeIntervalForUpdateSponsorshipsInSeconds = 0;
    int32_t connectionFlowType = 0;
    Text customServerAddress = "";
    int32_t serverPort = 0;
    int32_t connectionProtocol = 0;
    bool isOffline = false;
    int32_t maxTimesToGiveLootBox = 0;
    float rewindTime = 0;
    Text roomStyleBase = "";
    float maxTimeForPlayerTurn = 0;
    bool useTopViewCameraForShots = false;
    Text tableNameConfigIndex = "";
    bool isGivingSponsorships = false;
    List<TaskProbability> taskProbabilities = Empty;
    List<int32_t> arenaIndexes = Empty;
    Text openLink = "";
    bool preferTopView = false;
    bool useFx = false;
    bool useFxIfHasFXDefinedInSettings = false;
    bool hideOnAndroid = false;
    bool hideOnIOS = false;
    bool topViewPrimary = false;
    int32_t snookersRequiredToWin = 0;
    bool useSnookerStateGameTypeIfPossible = false;
    int32_t mt = 0;
    int32_t wt = 0;
    int32_t lt = 0;
    int32_t connectionProtocolExtended = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, roomSprite), (2, useRibbonSprite), (3, ribbonSprite), (4, ribbonColor), (5, coinSprite),
                  (6, fee), (7, numBalls), (8, redsConfiguration), (9, numLines), (10, allIn), (11, minStake),
                  (12, maxStake), (13, experienceForWin), (14, experienceForLose), (15, rankedConnectionName),
                  (16, minGamesToPlayBeforeOpen), (17, canUseTopView), (18, aimLengthMult), (19, lengthRange),
                  (20, prize), (21, room), (22, roomName), (23, score), (24, EloRatingK),
                  (25, overrideWinMsgOnCard), (26, overrideFeeMsgOnCard), (27, arenaName), (28, arenaIndex),
                  (29, tableConfigIndex), (30, maxStarRankForEntry), (31, influenceOfSkill),
                  (32, skillOffset), (33, inflounceOfEquipment), (34, shouldReportToServer),
                  (35, shouldShowIntro), (36, stars), (37, starsType), (38, racketInfluence),
                  (39, shoeInfluence), (40, maxSkillDifference), (41, description), (42, isElite),
                  (43, canUseShear), (44, spreadDef), (45, format), (46, formats),
                  (47, disableVisualisePower), (48, lockCondition), (49, roomUrl), (50, roomNameExtension),
                  (51, aimingType), (52, aimingPressure), (53, minVersion), (54, showProfilesInGame),
                  (55, controlsIndex), (56, gameRules), (57, lootBoxSeason), (58, giveLootBox),
                  (59, useAimingMultWhenLessThanBalls), (60, aimingMultWhenLessThenBalls),
                  (61, minBallsBeforeAimingMult), (62, useNominatePockets), (63, use8BallNominatePockets),
                  (64, rackVelocityMult), (65, overrideTableConfig), (66, physicsTableIndex),
                  (67, overrideBallScale), (68, ballScale), (69, bonusForMySeasonCue),
                  (70, bonusForMySeasonCueMin), (71, bonusForMySeasonCueMax),
                  (72, timeIntervalForUpdateSponsorshipsInSeconds), (74, connectionFlowType),
                  (75, customServerAddress), (76, serverPort), (77, connectionProtocol), (78, isOffline),
                  (79, maxTimesToGiveLootBox), (80, rewindTime), (81, roomStyleBase),
                  (82, maxTimeForPlayerTurn), (83, useTopViewCameraForShots), (84, tableNameConfigIndex),
                  (85, isGivingSponsorships), (86, taskProbabilities), (87, arenaIndexes), (88, openLink),
                  (90, preferTopView), (91, useFx), (92, useFxIfHasFXDefinedInSettings), (93, hideOnAndroid),
                  (94, hideOnIOS), (95, topViewPrimary), (96, snookersRequiredToWin),
                  (97, useSnookerStateGameTypeIfPossible), (98, mt), (99, wt), (100, lt),
                  (101, connectionProtocolExtended))
  };

  struct UsernameRule final {
    Text matchPattern = "";
    bool ignoreCase = false;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, matchPattern), (2, ignoreCase))
  };

  List<RoomInfo> rooms = Empty;
  int32_t minVersion = 0;
  List<ConnectionDescription> connectionDescriptions = Empty;
  List<UsernameRule> usernameRules = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, rooms), (2, minVersion), (3, connectionDescriptions), (4, usernameRules))
};

}  // namespace ProtoModels::Snooker
