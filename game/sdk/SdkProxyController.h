// The game's access to the publisher, except for advertisements. Requests take callbacks, each of which is
// called at most once. A new request replaces the callbacks of the previous one, so there can be only one
// payment, one exchange code and one exit request at a time.
//
// The static functions also work without a controller.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Json.h"
#include "game/sdk/StaysAlone.h"
#include "game/sdk/api/SdkProxy.h"

namespace Orvane::Utils {

using Api::AdPosition;
using Api::FailedEventArgs;
using Api::PayPoint;
using Api::Reward;
using Api::SdkProxy;

class SdkProxyController : public StaysAlone<SdkProxyController> {
 public:
  std::string TalkingData_AppID, TalkingData_ChannelID;  // of an unused service

  Listeners<SdkProxyController&> OnInitSuccess;

  void OnStarted() override;
  void OnAppPaused(bool paused) override;
  void OnDestroyed() override;

  void Initialize();  // registers listeners; further calls have no effect
  bool IsInitialized() const { return isInitialized_; }

  void Pay(int payId, const std::string& payName, int payPrice, Callback<> onSuccess,
           Callback<const FailedEventArgs&> onFailure, Callback<> onCanceled);
  void Pay(int payId, const std::string& payCode, const std::string& payName, int payPrice,
           Callback<> onSuccess, Callback<const FailedEventArgs&> onFailure, Callback<> onCanceled);

  // Asks whether an interrupted payment went through. If it was cancelled, onCanceled of the last Pay is
  // called.
  void CheckPay(int payId, Callback<> onSuccess, Callback<const FailedEventArgs&> onFailure);
  void CheckPay(int payId, const std::string& payCode, Callback<> onSuccess,
                Callback<const FailedEventArgs&> onFailure);

  static std::vector<PayPoint> GetPayPoints() { return SdkProxy::Instance().GetPayPoints(); }
  static PayPoint GetPayPoint(const std::string& productId);  // empty if there is none
  static Json GetPayPoint(int payId);
  static PayPoint GetPayPointById(int payId);
  static std::string FormatPrice(int payId);

  // onSuccess receives the award for the code. If code is empty, the publisher asks the player for one.
  void Excode(const std::string& code, Callback<const Json&> onSuccess,
              Callback<const FailedEventArgs&> onFailure, Callback<> onCanceled = {});

  // The publisher asks the player whether to leave. If so, onConfirm is called; without it, the game quits.
  void Exit(Callback<> onConfirm, Callback<> onCancel);

  // The publisher's information about the application. It is read again at each call.
  static std::string GetAppInfo(const std::string& key, const std::string& defaultValue) {
    return SdkProxy::Instance().GetAppInfo(key, defaultValue);
  }
  static std::string Lang() { return GetAppInfo("lang", ""); }
  static bool IsIAP() { return Says("iap", "true"); }  // products can be bought for money
  static bool IsExcode() { return Says("excode", "true"); }
  static bool IsHelp() { return Says("help", "true"); }
  static bool IsPrivacy() { return Says("privacy", "true"); }
  static bool IsProtocol() { return Says("protocol", "true"); }
  static bool IsCADPA() { return Says("cadpa", "true"); }
  static bool IsDemoAd() { return Says("demoAd", "y"); }
  static bool IsDemo() { return Says("demo", "y"); }
  static bool IsAdFlag() { return Says("ad_flag", "true"); }
  static bool IsMore() { return Says("more", "true"); }
  static bool IsMoreAd() { return Says("moreAd", "true"); }
  static bool IsRewardVideo() { return Says("reward_video", "true"); }

  static std::string GetChannel() { return SdkProxy::Instance().GetChannel(); }
  static bool IsOppo() { return GetChannel() == "oppo"; }
  static bool IsVivo() { return GetChannel() == "vivo"; }
  static bool IsTranssion();
  static bool IsInGameBannerAd();

  static std::string GetConfig() { return SdkProxy::Instance().GetConfig(); }
  static std::string GetAppName() { return SdkProxy::Instance().GetAppName(); }
  static std::string GetPackageName() { return SdkProxy::Instance().GetPackageName(); }
  static std::string GetVersionName() { return SdkProxy::Instance().GetVersionName(); }
  static int GetVersionCode() { return SdkProxy::Instance().GetVersionCode(); }

  static void ShowToast(const std::string& msg, int duration) {
    SdkProxy::Instance().ShowToast(msg, duration);
  }
  static void LogEvent(const std::string& name, const std::string& data) {
    SdkProxy::Instance().LogEvent(name, data);
  }
  static void LogEvent(const std::string& name, const std::map<std::string, std::string>& data);
  static void OnMoreGames() { SdkProxy::Instance().OnMoreGames(); }
  static bool IsStartFromGameCenter() { return SdkProxy::Instance().IsStartFromGameCenter(); }
  static void StartFromGameCenter() { SdkProxy::Instance().StartFromGameCenter(); }
  static void SetFloatAdPosition(AdPosition position) { SdkProxy::Instance().SetFloatAdPosition(position); }

  // Pages that the host activity shows.
  static void OpenTerms() { CallAndroid("OpenTerms"); }
  static void OpenPrivacy() { CallAndroid("OpenPrivacy"); }
  static void OpenHelp() { CallAndroid("OpenHelp"); }
  static void CallAndroid(const std::string& method, const std::vector<Json>& args = {});

  // The time when the game was last in the foreground, in ticks of 100 ns since the start of 1601.
  static void SetLastTime();
  static int64_t GetLastTime();
  static void RemoveLastTime();
  static int64_t GetOfflineTimeSpan();

  FIELDS(TalkingData_AppID, TalkingData_ChannelID)

 private:
  bool isInitialized_ = false, isStart_ = false;

  // The callbacks of the latest requests. A callback is cleared when it is called. The other ones of its
  // request stay until the next request.
  Callback<> onExitConfirm_, onExitCancel_;
  Callback<> onPaySuccess_, onPayCanceled_;
  Callback<const FailedEventArgs&> onPayFailure_;
  Callback<const Json&> onExcodeSuccess_;
  Callback<const FailedEventArgs&> onExcodeFailure_;
  Callback<> onExcodeCanceled_;

  static bool Says(const std::string& key, const char* yes) { return GetAppInfo(key, "") == yes; }

  void HandleExcodeSuccess(SdkProxy&, const Reward& reward);
  void HandleExcodeFailure(SdkProxy&, const FailedEventArgs& args);
  void HandleExcodeCanceled(SdkProxy&);
  void HandleExitConfirm(SdkProxy&);
  void HandleExitCancel(SdkProxy&);
  void HandlePaySuccess(SdkProxy&);
  void HandlePayFailed(SdkProxy&, const FailedEventArgs& args);
  void HandlePayCanceled(SdkProxy&);
  void HandleInitSuccess(SdkProxy&);

  void CloseSplash();
  Steps HideSplash();
  Steps ConfirmExit();
  template <class... Args>
  Steps Deliver(Callback<const Args&...>& stored, Args... args);
};

}  // namespace Orvane::Utils
