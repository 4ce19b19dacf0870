// The publisher's Java behind payments, exchange codes, the question before the game is left, and what there
// is to know of the application.
//
// A payment stands in the preferences ("payId", "payCode", "payName") from before it is asked for until it is
// answered: whoever finds it there after a start can check what became of it. Whatever a listener of the
// answer saves is saved in one write with the record's end.
#pragma once

#include "game/sdk/api/Clients.h"
#include "game/sdk/bridge/JavaSdk.h"

namespace Orvane::Android {

class SdkProxyClient : public Common::ISdkProxyClient {
 public:
  static inline SdkProxyClient* instance = nullptr;  // the last one made: answers go there

  explicit SdkProxyClient(Java& java);
  ~SdkProxyClient() override;

  // A new one for each call. Of a check, a failure says nothing about the payment.
  enum class Asked { ForIt, WhetherItWent };
  static JavaObject NewListener(Java& java, const std::string& interfaceName, Asked asked = Asked::ForIt);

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
  JavaSdk sdk_;

  std::string Text(const std::string& method) const { return sdk_.Call(method).As<std::string>(); }
  JavaObject NewListener(const std::string& interfaceName) const {
    return NewListener(sdk_.java, interfaceName);
  }
  Api::PayPoint Read(const JavaObject& point) const;
  void Hear(const std::string& what, const JavaValues& told, Asked asked);
};

}  // namespace Orvane::Android
