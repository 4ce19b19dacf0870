#include "game/sdk/SdkProxyController.h"

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/Guard.h"
#include "engine/store/Preferences.h"

namespace Orvane::Utils {
namespace {

const char* lastTimeKey = "__last_time__";
constexpr int64_t startOf1601 = 504'911'232'000'000'000;  // in the clock's ticks

// The publisher answers while its own screen is still closing.
constexpr RealSeconds untilTheGameIsBack{0.1f};

int64_t Now() {
  return Clock::UtcTicks() - startOf1601;
}

}  // namespace

void SdkProxyController::OnStarted() {
  Initialize();
  isStart_ = true;
  OrvaneClientFactory::WhenThere({this, &SdkProxyController::CloseSplash});
}

void SdkProxyController::OnAppPaused(bool paused) {
  if (paused && isStart_) SetLastTime();
}

void SdkProxyController::OnDestroyed() {
  SetLastTime();
}

void SdkProxyController::Initialize() {
  if (std::exchange(isInitialized_, true)) return;
  auto& sdk = SdkProxy::Instance();
  sdk.OnExcodeSuccess.Add({this, &SdkProxyController::HandleExcodeSuccess});
  sdk.OnExcodeFailure.Add({this, &SdkProxyController::HandleExcodeFailure});
  sdk.OnExcodeCanceled.Add({this, &SdkProxyController::HandleExcodeCanceled});
  sdk.OnExitConfirm.Add({this, &SdkProxyController::HandleExitConfirm});
  sdk.OnExitCancel.Add({this, &SdkProxyController::HandleExitCancel});
  sdk.OnPaySuccess.Add({this, &SdkProxyController::HandlePaySuccess});
  sdk.OnPayFailure.Add({this, &SdkProxyController::HandlePayFailed});
  sdk.OnPayCanceled.Add({this, &SdkProxyController::HandlePayCanceled});
  sdk.OnInitSuccess.Add({this, &SdkProxyController::HandleInitSuccess});
}

// Requests.

void SdkProxyController::Pay(int payId, const std::string& payName, int payPrice, Callback<> onSuccess,
                             Callback<const FailedEventArgs&> onFailure, Callback<> onCanceled) {
  Pay(payId, "", payName, payPrice, std::move(onSuccess), std::move(onFailure), std::move(onCanceled));
}

void SdkProxyController::Pay(int payId, const std::string& payCode, const std::string& payName, int payPrice,
                             Callback<> onSuccess, Callback<const FailedEventArgs&> onFailure,
                             Callback<> onCanceled) {
  onPaySuccess_ = std::move(onSuccess);
  onPayFailure_ = std::move(onFailure);
  onPayCanceled_ = std::move(onCanceled);
  SdkProxy::Instance().Pay(payId, payCode, payName, payPrice);
}

void SdkProxyController::CheckPay(int payId, Callback<> onSuccess,
                                  Callback<const FailedEventArgs&> onFailure) {
  CheckPay(payId, "", std::move(onSuccess), std::move(onFailure));
}

void SdkProxyController::CheckPay(int payId, const std::string& payCode, Callback<> onSuccess,
                                  Callback<const FailedEventArgs&> onFailure) {
  onPaySuccess_ = std::move(onSuccess);
  onPayFailure_ = std::move(onFailure);
  SdkProxy::Instance().CheckPay(payId, payCode);
}

void SdkProxyController::Excode(const std::string& code, Callback<const Json&> onSuccess,
                                Callback<const FailedEventArgs&> onFailure, Callback<> onCanceled) {
  onExcodeSuccess_ = std::move(onSuccess);
  onExcodeFailure_ = std::move(onFailure);
  onExcodeCanceled_ = std::move(onCanceled);
  if (code.empty()) return SdkProxy::Instance().ExCode();
  SdkProxy::Instance().ExCode(code);
}

void SdkProxyController::Exit(Callback<> onConfirm, Callback<> onCancel) {
  onExitConfirm_ = std::move(onConfirm);
  onExitCancel_ = std::move(onCancel);
  SdkProxy::Instance().Exit();
}

// Answers. A result is delivered a moment later, to the callbacks that are stored by then.

template <class... Args>
Steps SdkProxyController::Deliver(Callback<const Args&...>& stored, Args... args) {
  co_await untilTheGameIsBack;
  std::exchange(stored, {})(args...);  // it may start the next request at once
}

Steps SdkProxyController::ConfirmExit() {
  co_await untilTheGameIsBack;
  if (!onExitConfirm_) co_return Application::Quit();
  std::exchange(onExitConfirm_, {})();
}

void SdkProxyController::HandleExcodeSuccess(SdkProxy&, const Reward& reward) {
  Log::Info("HandleExcodeSuccess");
  try {
    Json answer = ParseJson(reward.Type);
    Run(Deliver(onExcodeSuccess_, answer.is_object() ? answer.value("award", Json()) : Json()));
  } catch (const std::exception& mistake) {
    Log::Error("the award of an exchange code can't be read: ", mistake.what());
    Run(Deliver(onExcodeFailure_, FailedEventArgs{.Message = "The answer can't be read"}));
  }
}

void SdkProxyController::HandleExcodeFailure(SdkProxy&, const FailedEventArgs& args) {
  Run(Deliver(onExcodeFailure_, args));
}

void SdkProxyController::HandleExcodeCanceled(SdkProxy&) {
  std::exchange(onExcodeCanceled_, {})();
}

void SdkProxyController::HandleExitConfirm(SdkProxy&) {
  Log::Info("HandleExitConfirm");
  Run(ConfirmExit());
}

void SdkProxyController::HandleExitCancel(SdkProxy&) {
  Log::Info("HandleExitCancel");
  std::exchange(onExitCancel_, {})();
}

void SdkProxyController::HandlePaySuccess(SdkProxy&) {
  Log::Info("HandlePaySuccess");
  Run(Deliver(onPaySuccess_));
}

void SdkProxyController::HandlePayFailed(SdkProxy&, const FailedEventArgs& args) {
  Log::Info("HandlePayFailed ", args.Message);
  Run(Deliver(onPayFailure_, args));
}

void SdkProxyController::HandlePayCanceled(SdkProxy&) {
  Log::Info("HandlePayCanceled");
  std::exchange(onPayCanceled_, {})();
}

void SdkProxyController::HandleInitSuccess(SdkProxy&) {
  Log::Info("HandleInitSuccess");
  OnInitSuccess.Call(*this);
}

// Information.

PayPoint SdkProxyController::GetPayPoint(const std::string& productId) {
  for (PayPoint& point : GetPayPoints()) {
    if (point.code == productId) return point;
  }
  return {};
}

Json SdkProxyController::GetPayPoint(int payId) {
  return ParseJson(SdkProxy::Instance().GetPayPoint(payId).ToJsonString());
}

PayPoint SdkProxyController::GetPayPointById(int payId) {
  return GetPayPoint(SdkProxy::Instance().GetPayPoint(payId).code);
}

std::string SdkProxyController::FormatPrice(int payId) {
  int price = SdkProxy::Instance().GetPayPoint(payId).price;
  Log::Info("FormatPrice payId=", payId, ", price=", price);
  return Concat(price / 100, "元");
}

bool SdkProxyController::IsTranssion() {
  std::string channel = GetChannel();
  return channel == "cy" || channel == "cy1";
}

bool SdkProxyController::IsInGameBannerAd() {
  std::string channel = GetChannel();
  return channel != "google" && channel != "cy" && channel != "cyGP";
}

void SdkProxyController::LogEvent(const std::string& name, const std::map<std::string, std::string>& data) {
  Json members = Json::object();
  for (auto& [key, value] : data) members[key] = value;
  LogEvent(name, members.dump());
}

// The host activity.

void SdkProxyController::CallAndroid(const std::string& method, const std::vector<Json>& args) {
  try {
    OrvaneClientFactory::Instance().CallActivity(method, args);
  } catch (...) {
    LogCaught(method);
  }
}

void SdkProxyController::CloseSplash() {
  Run(HideSplash());
}

Steps SdkProxyController::HideSplash() {
  co_await RealSeconds{0.1f};
  CallAndroid("HideSplash");
}

// The last time in the foreground.

void SdkProxyController::SetLastTime() {
  Preferences::SetText(lastTimeKey, ToText(Now()));
}

int64_t SdkProxyController::GetLastTime() {
  int64_t time = Now();
  std::string stored = Preferences::GetText(lastTimeKey);
  std::from_chars(stored.data(), stored.data() + stored.size(), time);
  return time;
}

void SdkProxyController::RemoveLastTime() {
  Preferences::Delete(lastTimeKey);
}

int64_t SdkProxyController::GetOfflineTimeSpan() {
  return Now() - GetLastTime();
}

}  // namespace Orvane::Utils
