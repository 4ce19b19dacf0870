#include "game/sdk/bridge/SdkProxyClient.h"

#include "engine/app/Application.h"
#include "engine/scene/Guard.h"
#include "engine/store/Preferences.h"
#include "game/persistence/SavedTogether.h"

namespace Orvane::Android {
namespace {

const char *payIdKey = "payId", *payCodeKey = "payCode", *payNameKey = "payName";

void ForgetPayment() {
  if (!Preferences::Has(payIdKey)) return;
  for (const char* key : {payIdKey, payCodeKey, payNameKey}) Preferences::Delete(key);
}

}  // namespace

SdkProxyClient::SdkProxyClient(Java& java) : sdk_(java) {
  instance = this;
}

SdkProxyClient::~SdkProxyClient() {
  if (instance == this) instance = nullptr;
}

// Payments.

void SdkProxyClient::Pay(int payId, const std::string& payCode, const std::string& payName, int payPrice) {
  Preferences::SetInt(payIdKey, payId);
  Preferences::SetText(payCodeKey, payCode);
  Preferences::SetText(payNameKey, payName);
  Preferences::Save();  // money may move from the next line on
  lastPayment_ = payments_[payId] = std::make_shared<Payment>(Payment{payId});
  sdk_.Call("pay", sdk_.activity, Concat(payId), payCode, payName, payPrice, NewPayListener(Asked::ForIt));
}

void SdkProxyClient::CheckPay(int payId, const std::string& payCode) {
  auto& payment = payments_[payId];
  if (!payment) payment = std::make_shared<Payment>(Payment{payId});  // from an earlier run
  lastPayment_ = payment;
  sdk_.Call("check_pay", sdk_.activity, Concat(payId), payCode, NewPayListener(Asked::WhetherItWent));
}

JavaObject SdkProxyClient::NewPayListener(Asked asked) const {
  return sdk_.java.Implement(
      sdkPackage + "OnPayListener",
      [asked, payment = lastPayment_](const std::string& what, const JavaValues& told) {
        if (instance) instance->HearOfPayment(what, told, asked, *payment);
      });
}

// If another payment has followed, only a success of this one matters. A failed check says nothing about the
// payment.
void SdkProxyClient::HearOfPayment(const std::string& what, const JavaValues& told, Asked asked,
                                   Payment& payment) {
  if (payment.isPaid) return;
  const bool isLast = &payment == lastPayment_.get();
  const SavedTogether answered;
  if (isLast && (what != "onPayFailure" || asked == Asked::ForIt)) ForgetPayment();
  if (what == "onPaySuccess") {
    payment.isPaid = true;
    OnPaid.Call(*this, payment.id);
  }
  if (!isLast) return;
  if (what == "onPaySuccess") OnPaySuccess.Call(*this);
  if (what == "onPayCanceled") OnPayCanceled.Call(*this);
  if (what == "onPayFailure")
    OnPayFailure.Call(*this, {.Code = told.at(0).As<int>(), .Message = told.at(1).As<std::string>()});
}

Api::PayPoint SdkProxyClient::GetPayPoint(int payId) {
  return Read(sdk_.Call("getPayPoint", Concat(payId)).As<JavaObject>());
}

std::vector<Api::PayPoint> SdkProxyClient::GetPayPoints() {
  std::vector<Api::PayPoint> points;
  for (const JavaValue& point : sdk_.Call("getPayPoints").As<JavaValues>())
    points.push_back(Read(point.As<JavaObject>()));
  return points;
}

Api::PayPoint SdkProxyClient::Read(const JavaObject& point) const {
  if (!point) return {};
  auto get = [&]<class T>(T& into, const char* method) { into = sdk_.java.Call(point, method).As<T>(); };
  Api::PayPoint read;
  get(read.id, "getId");
  get(read.code, "getCode");
  get(read.name, "getName");
  get(read.price, "getPrice");
  get(read.localizedPrice, "getLocalizedPrice");
  get(read.localizedPriceString, "getLocalizedPriceString");
  get(read.isoCurrencyCode, "getIsoCurrencyCode");
  get(read.desc, "getDesc");
  get(read.localizedName, "getLocalizedName");
  get(read.localizedDesc, "getLocalizedDesc");
  return read;
}

// Other requests that are answered later.

void SdkProxyClient::Exit() {
  sdk_.Call("onExit", sdk_.activity, NewListener("OnExitListener"));
}

void SdkProxyClient::ExCode() {
  sdk_.Call("excode", sdk_.activity, NewListener("OnExcodeListener"));
}

void SdkProxyClient::ExCode(const std::string& code) {
  sdk_.Call("excode", sdk_.activity, code, NewListener("OnExcodeListener"));
}

// Calls that return their result, or have none.

void SdkProxyClient::Init() {
  sdk_.Call("init", sdk_.activity);
}

std::string SdkProxyClient::GetConfig() {
  try {
    return Text("getConfig");
  } catch (...) {
    LogCaught("the publisher's configuration");
    return "{}";
  }
}

// Screens call this in every frame, so a failure is logged only once.
std::string SdkProxyClient::GetAppInfo(const std::string& k, const std::string& defVal) {
  try {
    auto info = sdk_.Call("getAppInfo", std::string("."), k).As<std::string>();
    return info.empty() ? defVal : info;
  } catch (...) {
    if (!std::exchange(hasLackedInfo_, true)) LogCaught("the publisher's information about the application");
    return defVal;
  }
}

std::string SdkProxyClient::GetChannel() {
  return Text("getChannel");
}
std::string SdkProxyClient::GetAppName() {
  return Text("getAppName");
}
std::string SdkProxyClient::GetPackageName() {
  return Text("getPackageName");
}
std::string SdkProxyClient::GetVersionName() {
  return Text("getAppVersionName");
}
int SdkProxyClient::GetVersionCode() {
  return std::stoi(Text("getAppVersionCode"));
}

void SdkProxyClient::LogEvent(const std::string& name, const std::string& data) {
  sdk_.Call("logEvent", name, data);
}
void SdkProxyClient::ShowToast(const std::string& msg, int duration) {
  sdk_.Call("showToast", sdk_.activity, msg, duration);
}
void SdkProxyClient::OpenTerms() {
  sdk_.Call("openTerms", sdk_.activity);
}
void SdkProxyClient::OpenPrivacy() {
  sdk_.Call("openPrivacy", sdk_.activity);
}
void SdkProxyClient::OnMoreGames() {
  sdk_.Call("onMoreGame", sdk_.activity);
}
void SdkProxyClient::ShowFloatAd(Api::AdPosition position) {
  sdk_.Call("showFloatAd", sdk_.activity, static_cast<int>(position));
}
void SdkProxyClient::HideFloatAd() {
  sdk_.Call("hideFloatAd", sdk_.activity);
}
bool SdkProxyClient::IsStartFromGameCenter() {
  return sdk_.Call("isStartFromGameCenter").As<bool>();
}
void SdkProxyClient::StartFromGameCenter() {
  sdk_.Call("startFromGameCenter", sdk_.activity);
}

// Answers. The listeners' method names are all different, so one function can handle them all.

JavaObject SdkProxyClient::NewListener(Java& java, const std::string& interfaceName) {
  return java.Implement(sdkPackage + interfaceName, [](const std::string& what, const JavaValues& told) {
    if (instance) return instance->Hear(what, told);
    if (what == "onExitConfirm") Application::Quit();
  });
}

void SdkProxyClient::Hear(const std::string& what, const JavaValues& told) {
  if (what == "onSuccess") {
    const JavaValue& json = told.at(0);
    bool isObject = std::holds_alternative<JavaObject>(json);
    JavaValue text = isObject ? sdk_.java.Call(json.As<JavaObject>(), "toString") : json;
    OnExcodeSuccess.Call(*this, {.Type = text.As<std::string>()});
  }
  if (what == "onFailure") OnExcodeFailure.Call(*this, {.Message = told.at(0).As<std::string>()});
  if (what == "onCanceled") OnExcodeCanceled.Call(*this);
  if (what == "onExitConfirm") OnExitConfirm.Call(*this);
  if (what == "onExitCancel") OnExitCancel.Call(*this);
  if (what == "onInitSuccess") OnInitSuccess.Call(*this);
}

}  // namespace Orvane::Android
