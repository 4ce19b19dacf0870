// Controls the advertisements. All four kinds are loaded once, when the publisher is available. After one was
// shown, loading the next one is up to the publisher.
//
// A rewarded video pays once. A request passes two things: a callback that gives the reward, and an Answer
// for the result. The reward callback is called whenever the reward arrives, even after the Answer was false:
//
//   Answer<bool> paid;
//   AdsController::ShowRewardVideo([coins](int) { /* into the wallet */ }, paid);
//   if (co_await paid) Celebrate();
//
// So credit the player in the callback, not after the co_await, and don't bind the callback to an owner that
// may be destroyed by then. While a video is requested, another request does nothing, and its Answer is
// false. A video covers everything that could request one. So a request that comes some time after the video
// opened shows that the video is gone, even if the publisher hasn't reported it.
#pragma once

#include "engine/steps/Answer.h"
#include "game/sdk/StaysAlone.h"
#include "game/sdk/api/Ads.h"

namespace Orvane::Utils {

using Api::AdPosition;
using Api::FailedEventArgs;
using Api::Reward;

// Identifiers of an unused advertisement network.
struct PangleConfig {
  std::string appid, banner_slotid, splash_slotid, interstitial_slotid, rewardvideo_slotid;

  FIELDS(appid, banner_slotid, splash_slotid, interstitial_slotid, rewardvideo_slotid)
};

class AdsController : public StaysAlone<AdsController> {
 public:
  using onReward = Callback<int>;  // always 0: the caller knows the reward
  using onFail = Callback<const FailedEventArgs&>;

  enum FailCode { NotReady = 1, NothingEarned = 2 };  // errors from the publisher have 0

  std::string ironsrc_appkey, adtiming_appkey;  // unused, like pangle
  PangleConfig pangle;

  std::unique_ptr<Api::BannerAd> banner;  // null until requested, like the next three
  std::unique_ptr<Api::InterstitialAd> interstitial;
  std::unique_ptr<Api::FullScreenAd> fullscreen;
  std::unique_ptr<Api::RewardVideoAd> rewardVideo;

  // Called for every advertisement of their kind.
  Callback<> OnInterstitialAdOpened, OnInterstitialAdClosed, OnInterstitialAdClicked;
  Callback<> OnFullScreenAdOpened, OnFullScreenAdClosed;
  Callback<> OnRewardVideoAdOpened, OnRewardVideoAdClosed;

  void OnStarted() override;

  // For screens. Without a controller, nothing is ever loaded.
  static bool IsRewardVideoLoaded();
  static void ShowRewardVideo(onReward cbreward, onFail onfail = {});
  static void ShowRewardVideo(onReward cbreward, const Answer<bool>& paid);
  static void ShowInterstitial(Callback<> onClose, Callback<> onClick);  // onClose at once if none is loaded
  static void ShowFullScreen(Callback<> onClose);

  static bool IsChinese();  // the system's language is Chinese
  static void ShowRewardVideoNotReadyToast();
  static void ShowRewardVideoRewardedToast();

  void RequestBanner();
  void RequestInterstitial();
  void RequestFullScreen();
  void InitRewardedVideo();
  void RequestRewardVideo();

  // The same after a delay in seconds, independent of the game's time scale.
  Steps CRRequestBanner(float delay) { return After(delay, &AdsController::RequestBanner); }
  Steps CRRequestInterstitial(float delay) { return After(delay, &AdsController::RequestInterstitial); }
  Steps CRRequestFullScreen(float delay) { return After(delay, &AdsController::RequestFullScreen); }
  Steps CRRequestRewardVideo(float delay) { return After(delay, &AdsController::RequestRewardVideo); }

  bool IsReady() const { return false; }
  bool IsBannerLoaded() const { return banner && banner->IsLoaded(); }
  bool IsInterstitialLoaded() const { return interstitial && interstitial->IsLoaded(); }
  bool IsFullScreenLoaded() const { return fullscreen && fullscreen->IsLoaded(); }

  void ShowBanner();
  void ShowBanner(AdPosition position);
  void HideBanner();
  void ShowFloatAd(AdPosition position);
  void HideFloatAd();

  void RemoveAds();  // permanently; a loaded video can still be watched
  bool IsAdRemoved() const { return isAdsPurchased_; }

  FIELDS(ironsrc_appkey, adtiming_appkey, pangle)

 private:
  // A rewarded video, from the request on.
  struct Video {
    onReward reward;
    onFail fail;
    bool opened = false, closed = false;
    double openedAt = 0;
    bool paid = false;
    bool over = false;  // the result was reported
  };
  using VideoPtr = std::shared_ptr<Video>;

  bool isAdsPurchased_ = false;
  VideoPtr video_;   // the latest one
  VideoPtr unpaid_;  // the one before; gets the rewards that arrive until video_ opens
  Callback<> onInterstitialAdClosed_, onInterstitialAdClicked_, onFullScreenAdClosed_;

  void Begin();
  Steps After(float delay, void (AdsController::*request)());

  bool IsVideoInFront() const;
  void Show(onReward cbreward, onFail onfail);
  Steps Simulate(VideoPtr video);
  Steps Watch(VideoPtr video);
  static void Fail(Video& video, const FailedEventArgs& args);
  static void Earn(Video& video);
  static Steps EarnAtEndOfFrame(VideoPtr video);

  void HandleRewardVideoLoaded(Api::RewardVideoAd&);
  void HandleRewardVideoFailed(Api::RewardVideoAd&, const FailedEventArgs& args);
  void HandleRewardVideoOpened(Api::RewardVideoAd&);
  void HandleRewardVideoStarted(Api::RewardVideoAd&);
  void HandleRewardVideoRewarded(Api::RewardVideoAd&, const Reward& reward);
  void HandleRewardVideoClosed(Api::RewardVideoAd&);
  void HandleRewardVideoLeftApplication(Api::RewardVideoAd&);
};

}  // namespace Orvane::Utils
