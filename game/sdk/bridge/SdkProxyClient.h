// Calls the publisher's Java for payments, exchange codes, the question before leaving the game, and
// information about the application.
//
// A payment is stored in the preferences ("payId", "payCode", "payName") before it is requested, and removed
// when it is answered. A record that is still there after a start can be checked. Whatever the answer's
// listeners save is written together with the removal of the record.
//
// Answers may arrive late, twice, or after those of another payment. So each listener knows its payment.
#pragma once

#include "game/sdk/api/Clients.h"
#include "game/sdk/bridge/JavaSdk.h"

namespace Orvane::Android {

class SdkProxyClient : public Common::ISdkProxyClient {
 public:
  static inline SdkProxyClient* instance = nullptr;  // the latest one, which receives the answers

  explicit SdkProxyClient(Java& java);
  ~SdkProxyClient() override;

  // Creates a new listener for each call.
  static JavaObject NewListener(Java& java, const std::string& interfaceName);

  void Init() override;
  std::string GetConfig() override;
  std::string GetChannel() override;
  void Pay(int payId, const std::string& payCode, const std::string& payName, int payPrice) override;
  void CheckPay(int payId, const std::string& payCode) override;
  void Exit() override;
  void ExCode() override;
  void ExCode(const std::string& code) override;
  Api::PayPoint GetPayPoint(int payId) override;
  std::vector<Api::PayPoint> GetPayPoints() override;
  void OpenTerms() override;
  void OpenPrivacy() override;
  std::string GetAppInfo(const std::string& k, const std::string& defVal) override;
  void OnMoreGames() override;
  std::string GetAppName() override;
  std::string GetPackageName() override;
  std::string GetVersionName() override;
  int GetVersionCode() override;
  void LogEvent(const std::string& name, const std::string& data) override;
  void ShowToast(const std::string& msg, int duration) override;
  void SetFloatAdPosition(Api::AdPosition position) override { ShowFloatAd(position); }
  void ShowFloatAd(Api::AdPosition position) override;
  void HideFloatAd() override;
  bool IsStartFromGameCenter() override;
  void StartFromGameCenter() override;

 private:
  // Shared by the listeners of the payment and of its checks.
  struct Payment {
    int id = 0;
    bool isPaid = false;  // later answers are ignored
  };
  enum class Asked { ForIt, WhetherItWent };

  JavaSdk sdk_;
  std::map<int, std::shared_ptr<Payment>> payments_;  // the latest one of each pay id
  std::shared_ptr<Payment> lastPayment_;
  bool hasLackedInfo_ = false;

  std::string Text(const std::string& method) const { return sdk_.Call(method).As<std::string>(); }
  JavaObject NewListener(const std::string& interfaceName) const {
    return NewListener(sdk_.java, interfaceName);
  }
  Api::PayPoint Read(const JavaObject& point) const;
  JavaObject NewPayListener(Asked asked) const;
  void HearOfPayment(const std::string& what, const JavaValues& told, Asked asked, Payment& payment);
  void Hear(const std::string& what, const JavaValues& told);
};

}  // namespace Orvane::Android
