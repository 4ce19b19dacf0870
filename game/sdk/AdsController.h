// The advertisements. All four kinds are loaded once, when the publisher is there; what is loaded after one
// was shown is the publisher's affair.
//
// A rewarded video pays once. Whoever asks for one gives two things: the reward, which is called whenever it
// comes, even after the asker was told that there is none, and somebody who hears how it ended:
//
//   Answer<bool> paid;
//   AdsController::ShowRewardVideo([coins](int) { /* into the wallet */ }, paid);
//   if (co_await paid) Celebrate();
//
// So credit in the reward, not behind the co_await, and let no owner keep it from running: the asker may be
// gone by then. While a video is asked for, another request does nothing; a sequence that waits for that one
// goes on with "no". A video covers all that asks: who can ask again has seen it go, whatever it says.
#pragma once

#include "engine/steps/Answer.h"
#include "game/sdk/StaysAlone.h"
#include "game/sdk/api/Ads.h"

namespace Orvane::Utils {

using Api::AdPosition;
using Api::FailedEventArgs;
using Api::Reward;

// Identifiers of an advertisement network that is not in use.
struct PangleConfig {
  std::string appid, banner_slotid, splash_slotid, interstitial_slotid, rewardvideo_slotid;

  FIELDS(appid, banner_slotid, splash_slotid, interstitial_slotid, rewardvideo_slotid)
};

class AdsController : public StaysAlone<AdsController> {
 public:
  using onReward = Callback<int>;  // always with 0: the asker knows what it promised
  using onFail = Callback<const FailedEventArgs&>;

  enum FailCode { NotReady = 1, NothingEarned = 2 };  // what the publisher reports has 0

  std::string ironsrc_appkey, adtiming_appkey;  // not in use, like the next
  PangleConfig pangle;

  std::unique_ptr<Api::BannerAd> banner;  // none until they are requested
  std::unique_ptr<Api::InterstitialAd> interstitial;
  std::unique_ptr<Api::FullScreenAd> fullscreen;
  std::unique_ptr<Api::RewardVideoAd> rewardVideo;

  // For who wants to hear of each.
  Callback<> OnInterstitialAdOpened, OnInterstitialAdClosed, OnInterstitialAdClicked;
  Callback<> OnFullScreenAdOpened, OnFullScreenAdClosed;
  Callback<> OnRewardVideoAdOpened, OnRewardVideoAdClosed;

  void OnStarted() override;

  // What screens ask for. Without a controller nothing is ever loaded.
  static bool IsRewardVideoLoaded();
  static void ShowRewardVideo(onReward cbreward, onFail onfail = {});
  static void ShowRewardVideo(onReward cbreward, const Answer<bool>& paid);
  static void ShowInterstitial(Callback<> onClose, Callback<> onClick);  // onClose at once if there is none
  static void ShowFullScreen(Callback<> onClose);

  static bool IsChinese();  // the system speaks Chinese
  static void ShowRewardVideoNotReadyToast();
  static void ShowRewardVideoRewardedToast();

  void RequestBanner();
  void RequestInterstitial();
  void RequestFullScreen();
  void InitRewardedVideo();
  void RequestRewardVideo();

  // The same after so many seconds, whatever the game's time does.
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

  void RemoveAds();  // for good; a video that is loaded can still be watched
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
    bool over = false;  // the asker knows how it ended
  };
  using VideoPtr = std::shared_ptr<Video>;

  bool isAdsPurchased_ = false;
  VideoPtr video_;   // the last one
  VideoPtr unpaid_;  // the one before: what is earned until the last one opens is still its reward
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
