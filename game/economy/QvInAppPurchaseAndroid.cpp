#include "game/economy/QvInAppPurchaseAndroid.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Guard.h"
#include "engine/store/Preferences.h"
#include "game/core/Localization.h"
#include "game/persistence/SavedTogether.h"
#include "game/sdk/Toast.h"

using namespace Orvane::Utils;

namespace {

constexpr const char* payIdKey = "payId";          // the publisher's record of a payment without an answer
constexpr const char* productIdKey = "productId";  // what was to be bought last
constexpr const char* notAskedKey = "payment_not_asked";
constexpr const char* owedKey = "product_owed";

constexpr double longestWait = 5;  // seconds in front; a publisher that is still silent then stays so

std::string LastProduct() {
  return Preferences::GetText(productIdKey);
}

// A payment may have been made, and nobody knows.
bool IsPaymentOpen() {
  if (Preferences::Has(notAskedKey)) {
    const SavedTogether dropped;
    Preferences::Delete(payIdKey);
    Preferences::Delete(notAskedKey);
  }
  return Preferences::Has(payIdKey);
}

}  // namespace

void QvInAppPurchaseAndroid::updateProductList(const std::string& csvConsumableSkuList,
                                               const std::string& csvNonConsumableSkuList) {
  Log::Info("CONSUMABLE: ", csvConsumableSkuList);
  Log::Info("NON CONSUMABLE: ", csvNonConsumableSkuList);
}

void QvInAppPurchaseAndroid::Init() {
  SdkProxy& sdk = SdkProxy::Instance();
  sdk.OnPaySuccess.Add({this, &QvInAppPurchaseAndroid::NoteAsOwed});
  sdk.OnPayCanceled.Add({this, &QvInAppPurchaseAndroid::OnNotPaid});
  if (auto* controller = SdkProxyController::Instance()) controller->Initialize();
}

void QvInAppPurchaseAndroid::start(const std::vector<std::string>&, const std::vector<std::string>&) {
  setupFinished("success");
}

// Waiting for an answer. While one is due, nothing else is asked: it would take over who hears of it.

void QvInAppPurchaseAndroid::BeginToWait() {
  isAsked_ = true;
  waitsSince_ = Clock::RealTime();
}

bool QvInAppPurchaseAndroid::IsAnswerDue() const {
  return isAsked_ && (isPaused_ || Clock::RealTime() - waitsSince_ < longestWait);
}

void QvInAppPurchaseAndroid::OnAppPaused(bool paused) {
  isPaused_ = paused;
  waitsSince_ = Clock::RealTime();
}

// Buying.

void QvInAppPurchaseAndroid::buy(const std::string& productId) {
  if (IsAnswerDue() || isNextWaiting_)
    return Refuse(productId, Localization::GetTranslation("The last purchase is being checked."));
  const PayPoint point = FindPayPoint(productId);
  if (point.id == 0 || !SdkProxyController::Instance()) {
    Log::Error("nobody sells ", productId);
    return Refuse(productId, Localization::GetTranslation("This can't be bought right now."));
  }
  if (IsPaymentOpen()) {
    Run(PayAfterTheLast(point));
  } else {
    Pay(point);
  }
}

void QvInAppPurchaseAndroid::Refuse(const std::string& productId, const std::string& why) {
  Toast::ShowMessage(why);
  purchaseFailed(productId);
}

// The next payment's record takes the place of the last one's. Whoever was not heard of until now gets his
// goods first, and may then want no more.
Steps QvInAppPurchaseAndroid::PayAfterTheLast(PayPoint point) {
  isNextWaiting_ = true;
  const int paidBefore = paidCount_;
  restorePurchases();
  while (IsAnswerDue()) co_await NextFrame{};
  isNextWaiting_ = false;
  if (paidCount_ == paidBefore) Pay(point);
}

// The publisher's bridge writes its record before money can move. So this is no group; and who can't save
// can't buy. Room is kept for all that follows, up to the credit.
void QvInAppPurchaseAndroid::Pay(const PayPoint& point) {
  Preferences::SetText(productIdKey, point.code);
  Preferences::SetInt(notAskedKey, 1);
  if (!Preferences::Save() || !Preferences::KeepRoom())
    return Refuse(point.code, Localization::GetTranslation("This can't be bought right now."));
  BeginToWait();
  try {
    SdkProxyController::Instance()->Pay(point.id, "", 0, {this, &QvInAppPurchaseAndroid::Deliver},
                                        {this, &QvInAppPurchaseAndroid::OnFailed},
                                        {this, &QvInAppPurchaseAndroid::OnCanceled});
  } catch (...) {
    LogCaught("a payment");
    return OnFailed({});
  }
  Preferences::Delete(notAskedKey);
  Preferences::Save();
}

// The publisher's record ends in the same write. An answer that nobody waits for is one that came twice.
void QvInAppPurchaseAndroid::NoteAsOwed(SdkProxy&) {
  if (!isAsked_) return;
  Preferences::SetText(owedKey, LastProduct());
  Preferences::Save();
}

void QvInAppPurchaseAndroid::Deliver() {
  isAsked_ = false;
  if (!Preferences::Has(owedKey)) return;
  ++paidCount_;
  const std::string productId = Preferences::GetText(owedKey);
  if (productId.empty()) Preferences::Delete(owedKey);  // nobody knows any more what it was
  purchaseComplete(productId);
}

void QvInAppPurchaseAndroid::consumePurchase(const std::string& purchaseToken) {
  Log::Info("CONSUME PURCHASE ", purchaseToken);
  if (purchaseToken.empty()) Preferences::Delete(owedKey);
}

void QvInAppPurchaseAndroid::OnFailed(const FailedEventArgs&) {
  isAsked_ = false;
  purchaseFailed(LastProduct());
}

void QvInAppPurchaseAndroid::OnCanceled() {
  isAsked_ = false;
  purchaseCanceled(LastProduct());
}

void QvInAppPurchaseAndroid::restorePurchases() {
  if (IsAnswerDue()) return;
  Deliver();
  if (!IsPaymentOpen() || !SdkProxyController::Instance()) return;
  BeginToWait();
  SdkProxyController::Instance()->CheckPay(Preferences::GetInt(payIdKey),
                                           {this, &QvInAppPurchaseAndroid::Deliver},
                                           {this, &QvInAppPurchaseAndroid::OnNotKnown});
}

// Prices. All tiles of a shop ask in one frame, and each list costs the publisher a hundred calls.

QvInAppPurchaseAndroid::PayPoint QvInAppPurchaseAndroid::FindPayPoint(const std::string& productId) {
  if (frameOfPayPoints_ != Clock::Frame()) payPoints_ = SdkProxyController::GetPayPoints();
  frameOfPayPoints_ = Clock::Frame();
  auto found = std::ranges::find(payPoints_, productId, &PayPoint::code);
  return found == payPoints_.end() ? PayPoint() : *found;
}

std::string QvInAppPurchaseAndroid::GetFormatedPrice(const std::string& productId) {
  return FindPayPoint(productId).localizedPriceString;
}

std::string QvInAppPurchaseAndroid::GetPriceCurrencyCode(const std::string& productId) {
  return FindPayPoint(productId).isoCurrencyCode;
}
