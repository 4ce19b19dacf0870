// The application's configuration: the asset "Config", or the asset that its activeConfig names. Read-only.
#pragma once

#include "engine/audio/AudioMixer.h"
#include "engine/draw/Material.h"
#include "game/Engine.h"
#include "game/core/CurrencyType.h"

enum class QvGameName : int { Unknown, Brennic, Talvoran, Match3 };

class ConfigBase : public Asset {
 public:
  enum class QvFileIOCloudSyncTypes : int { WhisperSync, QvCloudSync, QvSaveLocalOnly, QvSnapshotCloudSync };
  enum class SocialProvider : int { GooglePlayServices, AmazonGameCircle };
  enum class InAppProvider : int { GooglePlayServices, AmazonInApp };

  std::string activeConfig;  // the asset to use instead of this one, if it exists
  std::string appVersion;    // used if the publisher reports no version

  // Debug and test switches
  bool isDebug = false;          // the master switch
  bool isDebugOnDevice = false;  // if off, isDebug needs AuthoringTool::isOpen
  bool changeChipOnDevice = false;
  bool fakePlayerId = false;  // with "./play --author", play as playerId; own progress is kept apart
  std::string playerId;

  // Providers and pages
  InAppProvider inAppProvider = InAppProvider::GooglePlayServices;
  std::string facebookAppPlayerSuffix;
  std::string pagesAddress;     // terms and privacy policy: a web site, or a folder of content/
  std::string ratePageAddress;  // the store's page for ratings; empty if there is none

  // Cloud sync; times in seconds
  QvFileIOCloudSyncTypes cloudSyncType = QvFileIOCloudSyncTypes::WhisperSync;
  float cloudSyncTimeDelay = 30, cloudSyncTimeDelayWhenRequestFails = 120;
  int maxSyncFrequency = 10;  // a minute

  // Economy and new profiles
  int initialCoins = 100, initialStars = 3;
  int initialPlayerVersion = 3, initialVolumeLevel = 50;
  int coinsCap = 100'000'000, tokensCap = 100'000, qvDollarsCap = 100'000'000;  // tokens are the stars

  Ref<AudioMixer> masterMixer;
  std::string experimentsResourceName;  // the asset that defines the experiments

  // Read only by functions that the game never calls.
  std::string appNameOverrideForPrint, appName;
  std::string rateProvider, amazonAppKey, suggestionUrl, bugReportUrl, matchServerApp;
  bool returnSameMatchServerAppNameWhenDebug = false, QvOfficialUserEnabled_ = false;
  std::string menuSceneName = "Assets/Scenes/MenuSceneDemo.json";

  // Never read. These fields exist so that older configurations still load.
  std::string activeConfigIOS, activeConfigWinRT;
  bool isTestingSettingsScreen = false, testingInAppPurchases = false;
  bool useFakeFacebookPlayerId = false, useFakeApplePlayerId = false;
  std::string fakeFacebookPlayerId, fakeApplePlayerId;
  QvGameName gameName = QvGameName::Unknown;
  std::string styleName, inAppAdsName, iosAppId, leaderboardId, gameCenterCategory;
  bool usingProfileData = false, canUseRate = false, gameCenterAvailable = false, useGiftiz = false;
  bool canUseFacebook = false, useGuestForNonLoggedInUsers = false;
  SocialProvider socialProvider = SocialProvider::GooglePlayServices;
  bool showUpdatedPrivacyPolicyNotice = false, onlyShowNoticeIfUserLoggedIntoFacebook = false;
  int minVersionThatHasUpdatedPrivacyPolicy = 0;
  std::string facebookAppId, facebookLoginPermissions = "public_profile, user_friends";
  std::string facebookMockResponse, facebookDisplayName, facebookTestAccessToken, facebookError = "100";
  std::string matchServerUrl, rankingsServerUrl, rankingsApp;
  int maxDisconnects = 2;
  bool usingNewPhoton = false;
  Ref<Material> adsMaterial;
  std::string mopubId, interstitialAdId;
  bool noAdsOnPromotionDay = false;
  int promotionCoins = 0;
  std::string promotionStart, promotionEnd, promotionMessage;
  bool allowStockpiling = false, useSinglePlayerSettings = false, showTotalEarningsOnWinningScreen = false;
  bool hasLootBoxes = false, overrideTimeForFreeCoins = false, overrideEnergyDurationOnlyIfBigger = false;
  int eloCap = 9999, freeCoins = 50, coinsForLike = 50;
  CurrencyType freeCoinsCurrencyType = CurrencyType::diamonds;
  float freeCoinsTimeHours = 0;
  int minAudioVal = -80, maxAudioVal = 0;
  int notificationLatestTime = 22, notificationEarliestTime = 9;
  bool useProfilePictureInMultiplayer = false, useDeck = false, useAddaptiveAIOnMultiplayer = false;
  bool canChangeCuesMidGame = false, updateSpinControlFromCueSpin = false;
  float multiplayerSkillPointsScale = 1, multiplayerSkillPointsOffset = 0;
  std::string QvofficialUserName = "Vessik Games", QvOfficialImageURL;

  static ConfigBase* instance();

  // Some settings come from the publisher. This function returns the publisher's text for a key, or
  // defaultValue.
  using GetAppInfo = std::string(const std::string& key, const std::string& defaultValue);
  static void LetAskPublisher(GetAppInfo* getAppInfo);

  bool debug() const;
  bool isFakePlayerIdOn() const;
  int adStartLevel() const;  // the index of the first stage that may end with an advertisement
  const std::string& printAppName() const;
  const std::string& platformRateProvider() const { return rateProvider; }
  bool shouldShowAmazonAds() const { return !amazonAppKey.empty(); }
  bool QvOfficialUserEnabled() const;
  bool IsSyncEnabledInCurrentScene() const;

  std::string GetSuggestionUrl(const std::string& playerName, const std::string& appName,
                               const std::string& pid) const;
  std::string GetBugReportUrl(const std::string& playerName, const std::string& appName,
                              const std::string& pid) const;
  std::string GetMatchServerAppName() const;

  void SetAudioMixerValues(bool isMusicOff, bool isSoundFXOff) const;

  FIELDS(activeConfig, activeConfigIOS, activeConfigWinRT, isDebug, isDebugOnDevice, changeChipOnDevice,
         isTestingSettingsScreen, fakePlayerId, playerId, useFakeFacebookPlayerId, fakeFacebookPlayerId,
         useFakeApplePlayerId, fakeApplePlayerId, testingInAppPurchases,
         returnSameMatchServerAppNameWhenDebug, gameName, appNameOverrideForPrint, appName, appVersion,
         styleName, inAppAdsName, iosAppId, leaderboardId, gameCenterCategory, usingProfileData, canUseRate,
         gameCenterAvailable, useGiftiz, canUseFacebook, useGuestForNonLoggedInUsers, rateProvider,
         inAppProvider, socialProvider, showUpdatedPrivacyPolicyNotice,
         onlyShowNoticeIfUserLoggedIntoFacebook, minVersionThatHasUpdatedPrivacyPolicy, facebookAppId,
         facebookAppPlayerSuffix, facebookLoginPermissions, facebookMockResponse, facebookDisplayName,
         facebookTestAccessToken, facebookError, cloudSyncType, cloudSyncTimeDelay,
         cloudSyncTimeDelayWhenRequestFails, maxSyncFrequency, matchServerUrl, rankingsServerUrl, rankingsApp,
         matchServerApp, maxDisconnects, usingNewPhoton, menuSceneName, suggestionUrl, bugReportUrl,
         pagesAddress, ratePageAddress, adsMaterial, mopubId, interstitialAdId, amazonAppKey,
         noAdsOnPromotionDay, promotionCoins, promotionStart, promotionEnd, promotionMessage,
         allowStockpiling, overrideEnergyDurationOnlyIfBigger, useSinglePlayerSettings,
         showTotalEarningsOnWinningScreen, hasLootBoxes, overrideTimeForFreeCoins, initialCoins, initialStars,
         initialPlayerVersion, initialVolumeLevel, coinsCap, tokensCap, qvDollarsCap, eloCap, freeCoins,
         coinsForLike, freeCoinsCurrencyType, freeCoinsTimeHours, masterMixer, minAudioVal, maxAudioVal,
         notificationLatestTime, notificationEarliestTime, useProfilePictureInMultiplayer, useDeck,
         useAddaptiveAIOnMultiplayer, canChangeCuesMidGame, updateSpinControlFromCueSpin,
         multiplayerSkillPointsScale, multiplayerSkillPointsOffset, QvOfficialUserEnabled_,
         QvofficialUserName, QvOfficialImageURL, experimentsResourceName)

 private:
  std::string WithPlayer(const std::string& page, const std::string& playerName, const std::string& appName,
                         const std::string& pid) const;
};
