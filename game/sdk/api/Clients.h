// The interfaces behind the API objects, implemented by the bridge to the publisher and by tests. By default,
// the clients behave as if there is no publisher: nothing can be bought, no advertisement is loaded, and no
// event is raised.
//
// Clients raise their events on the main thread, usually some frames after the call that caused them.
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
  // Raised once for each successful payment, with its pay id, even if the payment was given up or followed by
  // another one. The events below concern only the latest payment.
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

// Base of all kinds of advertisements.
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
