#include "game/economy/QvInAppPurchaseAndroid.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/Guard.h"
#include "engine/store/Preferences.h"
#include "game/core/Localization.h"
#include "game/persistence/SavedTogether.h"
#include "game/shell/Toast.h"

using namespace Orvane::Utils;

namespace {

constexpr const char* payIdKey = "payId";          // the publisher's record of a payment without an answer
constexpr const char* productIdKey = "productId";  // what was to be bought last
constexpr const char* notAskedKey = "payment_not_asked";
constexpr const char* owedKey = "product_owed";
constexpr const char* unansweredKey = "payments_set_aside";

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

// Payments that were set aside: pay id and product. The publisher knows only the last one for an id.
using Unanswered = std::vector<std::pair<int, std::string>>;

Unanswered ReadUnanswered() {
  return ParseJson(Preferences::GetText(unansweredKey, "[]")).get<Unanswered>();
}

bool IsUnanswered(int payId) {
  return std::ranges::count(ReadUnanswered(), payId, &Unanswered::value_type::first) > 0;
}

void DropUnanswered(int payId) {
  Unanswered all = ReadUnanswered();
  if (std::erase_if(all, [&](auto& one) { return one.first == payId; }) == 0) return;
  Preferences::SetText(unansweredKey, Json(all).dump());
}

void SetLastAside() {
  if (!IsPaymentOpen()) return;
  const int payId = Preferences::GetInt(payIdKey);
  DropUnanswered(payId);
  Unanswered all = ReadUnanswered();
  all.emplace_back(payId, LastProduct());
  Preferences::SetText(unansweredKey, Json(all).dump());
}

}  // namespace

void QvInAppPurchaseAndroid::updateProductList(const std::string& csvConsumableSkuList,
                                               const std::string& csvNonConsumableSkuList) {
  Log::Info("CONSUMABLE: ", csvConsumableSkuList);
  Log::Info("NON CONSUMABLE: ", csvNonConsumableSkuList);
}

void QvInAppPurchaseAndroid::Init() {
  SdkProxy& sdk = SdkProxy::Instance();
  sdk.OnPaid.Add({this, &QvInAppPurchaseAndroid::NoteAsOwed});
  sdk.OnPayCanceled.Add({this, &QvInAppPurchaseAndroid::OnNotPaid});
  sdk.OnPaySuccess.Add({this, [this](SdkProxy&) { waitsSince_ = Clock::RealTime(); }});  // for its delivery
  sdk.OnPayFailure.Add({this, &QvInAppPurchaseAndroid::OnRefused});
  if (auto* controller = SdkProxyController::Instance()) controller->Initialize();
}

void QvInAppPurchaseAndroid::start(const std::vector<std::string>&, const std::vector<std::string>&) {
  Run(StartWithController());
}

// A scene may ask for it before the controller, which it has too, is there.
Steps QvInAppPurchaseAndroid::StartWithController() {
  while (!SdkProxyController::Instance()) co_await NextFrame{};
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
  if (IsPaymentOpen() || IsUnanswered(point.id)) {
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
// goods first, and may then want no more. The same product waits until the publisher has said anything about
// the payment before: it would forget that one for the next.
Steps QvInAppPurchaseAndroid::PayAfterTheLast(PayPoint point) {
  isNextWaiting_ = true;
  const int paidBefore = paidCount_;
  CheckOpenPayment(point.id);
  while (IsAnswerDue()) co_await NextFrame{};
  isNextWaiting_ = false;
  if (paidCount_ != paidBefore) co_return;
  const bool isSilent = isAsked_ && Preferences::GetInt(payIdKey) == point.id;
  if (isSilent)
    co_return Refuse(point.code, Localization::GetTranslation("The last purchase is being checked."));
  SetLastAside();
  Pay(point);
}

// The publisher's bridge writes its record before money can move. So this is no group; and who can't save
// can't buy. Room is kept for all that follows, up to the credit.
void QvInAppPurchaseAndroid::Pay(const PayPoint& point) {
  DropUnanswered(point.id);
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

// The publisher's record ends in the same write. Only one product is owed at a time.
void QvInAppPurchaseAndroid::NoteAsOwed(SdkProxy&, const int& payId) {
  DeliverOwed();
  DropUnanswered(payId);
  auto paid = std::ranges::find(payPoints_, payId, &PayPoint::id);
  Preferences::SetText(owedKey, paid == payPoints_.end() ? LastProduct() : paid->code);
  Preferences::Save();
  Run(DeliverSoon());
}

// For a payment that nobody waits for any more. Who does wait has had it by then.
Steps QvInAppPurchaseAndroid::DeliverSoon() {
  const int paidBefore = paidCount_;
  co_await RealSeconds{0.2f};
  if (paidCount_ == paidBefore) DeliverOwed();
}

void QvInAppPurchaseAndroid::Deliver() {
  isAsked_ = false;
  DeliverOwed();
}

void QvInAppPurchaseAndroid::DeliverOwed() {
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

// The store's own window pauses the game, too: who returns from there is about to hear of his payment.
Steps QvInAppPurchaseAndroid::CheckAfterTheWait() {
  while (IsAnswerDue() || isNextWaiting_) co_await NextFrame{};
  CheckOpenPayment(0);
}

// Of this id, if there is one; else the one that has waited longest.
void QvInAppPurchaseAndroid::CheckOpenPayment(int payId) {
  if (IsAnswerDue()) return;
  Deliver();
  TakeUpUnanswered(payId);
  if (!IsPaymentOpen() || !SdkProxyController::Instance()) return;
  BeginToWait();
  try {
    SdkProxyController::Instance()->CheckPay(Preferences::GetInt(payIdKey),
                                             {this, &QvInAppPurchaseAndroid::Deliver},
                                             {this, &QvInAppPurchaseAndroid::OnNotKnown});
  } catch (...) {
    LogCaught("the check of a payment");  // it is as good as silent
  }
}

// A payment that is asked about may still be in front of the player. Its record ends when it fails itself.
void QvInAppPurchaseAndroid::OnNotKnown(const FailedEventArgs&) {
  isAsked_ = false;
  if (!IsPaymentOpen() && !isNextWaiting_) purchaseFailed(LastProduct());
}

// The one who asked about it took over its answers, and has had his: this one would be delivered to nobody.
void QvInAppPurchaseAndroid::OnRefused(SdkProxy&, const FailedEventArgs& why) {
  waitsSince_ = Clock::RealTime();
  if (!isAsked_) OnNotKnown(why);
}

// In place of the last payment, which waits for its turn when it has no answer either.
void QvInAppPurchaseAndroid::TakeUpUnanswered(int payId) {
  if (ReadUnanswered().empty()) return;
  const SavedTogether takenUp;
  SetLastAside();
  const Unanswered all = ReadUnanswered();
  const auto wanted = std::ranges::find(all, payId, &Unanswered::value_type::first);
  const auto& [id, product] = wanted == all.end() ? all.front() : *wanted;
  DropUnanswered(id);
  Preferences::SetInt(payIdKey, id);
  Preferences::SetText(productIdKey, product);
}

// Prices. All tiles of a shop ask in one frame, and each list costs the publisher a hundred calls.

QvInAppPurchaseAndroid::PayPoint QvInAppPurchaseAndroid::FindPayPoint(const std::string& productId) {
  if (std::exchange(frameOfPayPoints_, Clock::Frame()) != Clock::Frame()) {
    try {
      payPoints_ = SdkProxyController::GetPayPoints();
    } catch (...) {
      LogCaught("the publisher's prices");  // those that were read before still hold
    }
  }
  auto found = std::ranges::find(payPoints_, productId, &PayPoint::code);
  return found == payPoints_.end() ? PayPoint() : *found;
}

std::string QvInAppPurchaseAndroid::GetFormatedPrice(const std::string& productId) {
  return FindPayPoint(productId).localizedPriceString;
}

std::string QvInAppPurchaseAndroid::GetPriceCurrencyCode(const std::string& productId) {
  return FindPayPoint(productId).isoCurrencyCode;
}
