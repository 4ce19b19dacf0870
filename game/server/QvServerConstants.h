// The address of the game's server, and how to talk to it: the asset "QvServerAssets/QvServerConstants". The
// asset contains neither the address nor the keys. A build fills them in, or an environment variable names a
// file whose fields override the asset's:
//
//   DOMIVO_SERVER=FILE ./play
#pragma once

#include "game/core/Singletons.h"

class QvServerConstants : public Asset {
 public:
  std::string constantsName;
  std::string privateKey;  // signs requests, and is never sent itself
  std::string publicKey;
  std::string appName;
  std::string urlBase;  // paths are appended directly to it
  int leadVersion = 0;

  // Paths
  std::string nonceUrlPath = "client/nonce", timeUrlPath = "client/time", leadUrlPath = "comp/lead";
  std::string updateUrlPath = "comp/update", getIdUrlPath = "users/getId";
  std::string getPrizesUrlPath = "comp/getPrizes", ackPrizesUrlPath = "comp/ackPrizes";
  std::string getActiveCompetitionUrlPath = "comp/active";
  std::string getCloudSyncUrlPath = "cs/get", updateCloudSyncUrlPath = "cs/update";
  std::string FBLoginUrlPath = "login/fb", FBInvitableFriendsPath = "facebook/getInvitableFriends";
  std::string PlayerProfilePath = "facebook/getPlayerProfile";
  std::string FBPlayingFriendsPath = "facebook/getPlayingFriends";
  std::string PlayerGetMessagesPath = "messages/getMessages", MarkMessageReadPath = "messages/markAsRead";
  std::string getFriendProfilesPath = "cs/getProfiles", getSegmentedLeaderboards = "comp/segmentedLead";
  std::string exchangeCurrencyPath = "ia/exchange", getOnlineEventsPath = "getonlineevents";
  std::string getOnlineEventsLeaderboardsPath = "geteventslead";
  std::string updateOnlineEventsPath = "updatechallengescore", likeReplayPath = "likereplay";
  std::string getPositionPath = "getposition", getPlayerPositionList = "comp/getPositions";
  std::string uploadLeadDataPath = "savedata", getAppMessagesPath = "getMessage";
  std::string getEventMessagesPath = "messageforevent", updateAppMessagesPath = "updateMessage";
  std::string createUserChallengePath = "createuserchallenge", getUserChallengePath = "getuserchallenge";
  std::string getChallengesForPlayerPath = "getchallengesforplayer";
  std::string userChallengeReportScorePath = "uploadleaderboard";
  std::string likeUserChallengesPath = "setlikelevel", rateUserChallengesPath = "setratinglevel";
  std::string getSingleChallengePath = "getchallengefromid";
  std::string userChallengeIncrementDownloadCountPath = "incDownloadCount";
  std::string createChallengeReportPath = "createchallengereport";

  int fbInvitePagesToFetch = 2, maxEntriesPerLead = 5;

  // Never null. Without the asset, all fields keep their defaults.
  static QvServerConstants* instance();

  bool hasServer() const { return !urlBase.empty(); }  // if false, no request is sent

  FIELDS(constantsName, privateKey, publicKey, appName, urlBase, leadVersion, nonceUrlPath, timeUrlPath,
         leadUrlPath, updateUrlPath, getIdUrlPath, getPrizesUrlPath, ackPrizesUrlPath,
         getActiveCompetitionUrlPath, getCloudSyncUrlPath, updateCloudSyncUrlPath, FBLoginUrlPath,
         FBInvitableFriendsPath, PlayerProfilePath, FBPlayingFriendsPath, PlayerGetMessagesPath,
         MarkMessageReadPath, getFriendProfilesPath, getSegmentedLeaderboards, exchangeCurrencyPath,
         getOnlineEventsPath, getOnlineEventsLeaderboardsPath, updateOnlineEventsPath, likeReplayPath,
         getPositionPath, getPlayerPositionList, uploadLeadDataPath, getAppMessagesPath, getEventMessagesPath,
         updateAppMessagesPath, createUserChallengePath, getUserChallengePath, getChallengesForPlayerPath,
         userChallengeReportScorePath, likeUserChallengesPath, rateUserChallengesPath, getSingleChallengePath,
         userChallengeIncrementDownloadCountPath, createChallengeReportPath, fbInvitePagesToFetch,
         maxEntriesPerLead)
};
