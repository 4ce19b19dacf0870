// The publisher's Java behind payments, exchange codes, the question before the game is left, and what there
// is to know of the application.
//
// A payment stands in the preferences ("payId", "payCode", "payName") from before it is asked for until it is
// answered: whoever finds it there after a start can check what became of it. Whatever a listener of the
// answer saves is saved in one write with the record's end.
//
// Answers may come late, twice, or after another one. So each listener knows its payment.
#pragma once

#include "game/sdk/api/Clients.h"
#include "game/sdk/bridge/JavaSdk.h"

namespace Orvane::Android {

class SdkProxyClient : public Common::ISdkProxyClient {
 public:
  static inline SdkProxyClient* instance = nullptr;  // the last one made: answers go there

  explicit SdkProxyClient(Java& java);
  ~SdkProxyClient() override;

  // A new one for each call.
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
  // Shared by who was asked for it, and who was asked what became of it.
  struct Payment {
    int id = 0;
    bool isPaid = false;  // nothing that comes after that is news
  };
  enum class Asked { ForIt, WhetherItWent };

  JavaSdk sdk_;
  std::map<int, std::shared_ptr<Payment>> payments_;  // the last one for each pay id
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
