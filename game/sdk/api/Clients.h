// What somebody has to answer who stands behind the API objects: the bridge to the publisher, or a test. As
// they are here, the clients answer what holds without a publisher: nothing can be bought, no advertisement
// is loaded, and no event ever comes.
//
// A client raises its events on the main thread, as a rule some frames after the call that asked for them.
#pragma once

#include <vector>

#include "game/sdk/api/Event.h"
#include "game/sdk/api/Records.h"

namespace Orvane::Common {

using Api::AdPosition;
using Api::Event;
using Api::FailedEventArgs;
using Api::PayPoint;
using Api::Reward;

class ISdkProxyClient {
 public:
  // Each payment that went through, by its pay id, once: also one that was given up, or that another has
  // followed. The events below tell only of the payment that was asked for last.
  Event<ISdkProxyClient, int> OnPaid;

  Event<ISdkProxyClient> OnPaySuccess, OnPayCanceled;
  Event<ISdkProxyClient, FailedEventArgs> OnPayFailure;
  Event<ISdkProxyClient, Reward> OnExcodeSuccess;
  Event<ISdkProxyClient, FailedEventArgs> OnExcodeFailure;
  Event<ISdkProxyClient> OnExcodeCanceled, OnExitConfirm, OnExitCancel, OnInitSuccess;

  ISdkProxyClient() = default;
  ISdkProxyClient(const ISdkProxyClient&) = delete;
  virtual ~ISdkProxyClient() = default;

  virtual void Init() {}
  virtual std::string GetConfig() { return {}; }
  virtual std::string GetChannel() { return {}; }
  virtual void Pay(int /*payId*/, const std::string& /*payCode*/, const std::string& /*payName*/,
                   int /*payPrice*/) {}
  virtual void CheckPay(int /*payId*/, const std::string& /*payCode*/) {}
  virtual void Exit() {}
  virtual void ExCode() {}
  virtual void ExCode(const std::string& /*code*/) {}
  virtual PayPoint GetPayPoint(int /*payId*/) { return {}; }
  virtual std::vector<PayPoint> GetPayPoints() { return {}; }
  virtual void OpenTerms() {}
  virtual void OpenPrivacy() {}
  virtual std::string GetAppInfo(const std::string& /*k*/, const std::string& defVal) { return defVal; }
  virtual void OnMoreGames() {}
  virtual std::string GetAppName() { return {}; }
  virtual std::string GetPackageName() { return {}; }
  virtual std::string GetVersionName() { return {}; }
  virtual int GetVersionCode() { return 0; }
  virtual void LogEvent(const std::string& /*name*/, const std::string& /*data*/) {}
  virtual void ShowToast(const std::string& /*msg*/, int /*duration*/) {}
  virtual void SetFloatAdPosition(AdPosition) {}
  virtual void ShowFloatAd(AdPosition) {}
  virtual void HideFloatAd() {}
  virtual bool IsStartFromGameCenter() { return false; }
  virtual void StartFromGameCenter() {}
};

// What all kinds of advertisements share.
class IAdClient {
 public:
  Event<IAdClient> OnAdLoaded, OnAdOpened, OnAdClosed, OnAdLeavingApplication;
  Event<IAdClient, FailedEventArgs> OnAdFailed;

  IAdClient() = default;
  IAdClient(const IAdClient&) = delete;
  virtual ~IAdClient() = default;

  virtual void LoadAd() {}
  virtual bool IsLoaded() { return false; }
  virtual void ShowAd() {}
};

class IBannerAdClient : public IAdClient {
 public:
  using IAdClient::ShowAd;

  virtual void Create(AdPosition, const std::string& /*adUnitId*/) {}
  virtual void ShowAd(AdPosition) {}
  virtual void HideAd() {}
  virtual void Destroy() {}
};

class IFullScreenAdClient : public IAdClient {
 public:
  virtual void Create(const std::string& /*adUnitId*/) {}
  virtual void Destroy() {}
};

class IInterstitialAdClient : public IAdClient {
 public:
  Event<IAdClient> OnAdClicked;

  virtual void Create(const std::string& /*adUnitId*/) {}
  virtual void Destroy() {}
};

class IRewardVideoAdClient : public IAdClient {
 public:
  Event<IAdClient> OnAdStarted, OnAdCompleted;
  Event<IAdClient, Reward> OnAdRewarded;

  virtual void Create(const std::string& /*adUnitId*/) {}
  virtual void SetUserId(const std::string& /*userId*/) {}
};

}  // namespace Orvane::Common
