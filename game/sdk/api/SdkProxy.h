// The game's interface to the publisher, except for advertisements: payments, exchange codes, the question
// before leaving the game, and information about the application. Requests are answered later, by the events.
#pragma once

#include "game/sdk/api/OrvaneClientFactory.h"

namespace Orvane::Api {

class SdkProxy {
 public:
  Event<SdkProxy, int> OnPaid;  // credit products here; the next three only report results
  Event<SdkProxy> OnPaySuccess, OnPayCanceled;
  Event<SdkProxy, FailedEventArgs> OnPayFailure;
  Event<SdkProxy, Reward> OnExcodeSuccess;
  Event<SdkProxy, FailedEventArgs> OnExcodeFailure;
  Event<SdkProxy> OnExcodeCanceled, OnExitConfirm, OnExitCancel, OnInitSuccess;

  static SdkProxy& Instance();

  void Init() { client_->Init(); }

  void Pay(int payId, const std::string& payName, int payPrice) { Pay(payId, "", payName, payPrice); }
  void Pay(int payId, const std::string& payCode, const std::string& payName, int payPrice) {
    client_->Pay(payId, payCode, payName, payPrice);
  }
  void CheckPay(int payId, const std::string& payCode = "") { client_->CheckPay(payId, payCode); }
  PayPoint GetPayPoint(int payId) { return client_->GetPayPoint(payId); }
  std::vector<PayPoint> GetPayPoints() { return client_->GetPayPoints(); }

  void ExCode() { client_->ExCode(); }  // asks the player for the code
  void ExCode(const std::string& code) { client_->ExCode(code); }
  void Exit() { client_->Exit(); }

  std::string GetConfig() { return client_->GetConfig(); }
  std::string GetChannel() { return client_->GetChannel(); }
  std::string GetAppInfo(const std::string& k, const std::string& defVal) {
    return client_->GetAppInfo(k, defVal);
  }
  std::string GetAppName() { return client_->GetAppName(); }
  std::string GetPackageName() { return client_->GetPackageName(); }
  std::string GetVersionName() { return client_->GetVersionName(); }
  int GetVersionCode() { return client_->GetVersionCode(); }

  void LogEvent(const std::string& name, const std::string& data) { client_->LogEvent(name, data); }
  void ShowToast(const std::string& msg, int duration) { client_->ShowToast(msg, duration); }
  void OpenTerms() { client_->OpenTerms(); }
  void OpenPrivacy() { client_->OpenPrivacy(); }
  void OnMoreGames() { client_->OnMoreGames(); }
  bool IsStartFromGameCenter() { return client_->IsStartFromGameCenter(); }
  void StartFromGameCenter() { client_->StartFromGameCenter(); }

  void SetFloatAdPosition(AdPosition position) { client_->SetFloatAdPosition(position); }
  void ShowFloatAd(AdPosition position) { client_->ShowFloatAd(position); }
  void HideFloatAd() { client_->HideFloatAd(); }

 private:
  std::unique_ptr<Common::ISdkProxyClient> client_ = std::make_unique<Common::ISdkProxyClient>();
  bool hasClient_ = false;  // of a publisher

  SdkProxy();
  void TakeClient();
};

}  // namespace Orvane::Api
