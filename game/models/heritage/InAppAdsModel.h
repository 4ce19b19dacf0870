// Advertisements for the maker's other games, and how often each was shown.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

enum class ActionLinkType : int32_t { AppLink, PublisherLink, Last = PublisherLink };

struct AdConfigModel final {
  Text actionLink;
  ActionLinkType linkType = ActionLinkType::AppLink;
  Text iconImage;
  Text badgeImage;
  float weight = 0;
  float minWeight = 0;
  int32_t impressionsToMinWeight = 0;
  int32_t clicksToMinWeight = 0;
  int32_t groupIndex = 0;

  FIELD_NUMBERS((1, actionLink), (2, linkType), (3, iconImage), (4, badgeImage), (5, weight), (6, minWeight),
                (7, impressionsToMinWeight), (8, clicksToMinWeight), (9, groupIndex))
};

struct MessageAdConfigModel final {
  Text actionLink;
  ActionLinkType linkType = ActionLinkType::AppLink;
  Text iconImage;
  Text screenshotImage;
  int32_t minVersion = 0;
  int32_t playedGamesBeforeShow = 0;
  int32_t maxNumShows = 0;
  int32_t playedGamesBeforeShowAgain = 0;
  Text adUID;
  Text title;
  Text subtitle;
  Text message;

  FIELD_NUMBERS((1, actionLink), (2, linkType), (3, iconImage), (4, screenshotImage), (5, minVersion),
                (6, playedGamesBeforeShow), (7, maxNumShows), (8, playedGamesBeforeShowAgain), (9, adUID),
                (10, title), (11, subtitle), (12, message))
};

struct InAppAdsModel final {
  List<AdConfigModel> adConfig;
  int64_t secondsTillPoll = 0;
  Text serverURL;
  Text campaignName;
  int32_t columnsTip = 0;
  List<MessageAdConfigModel> adMessageConfig;

  FIELD_NUMBERS((1, adConfig), (2, secondsTillPoll), (3, serverURL), (4, campaignName), (5, columnsTip),
                (6, adMessageConfig))
};

struct AdLogModel final {
  Text adLink;
  int32_t timesShown = 0;
  int32_t timesClicked = 0;
  int32_t gamesPlayedWhenLastClick = 0;

  FIELD_NUMBERS((1, adLink), (2, timesShown), (3, timesClicked), (4, gamesPlayedWhenLastClick))
};

struct InAppAdsLogModel final {
  List<AdLogModel> adLog;
  int64_t lastSuccessfullsuccessPollUnixTimestamp = 0;
  int32_t lastInterstitialClick = 0;

  FIELD_NUMBERS((1, adLog), (2, lastSuccessfullsuccessPollUnixTimestamp), (3, lastInterstitialClick))
};

}  // namespace ProtoModels
