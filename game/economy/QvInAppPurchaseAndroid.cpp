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

constexpr const char* payIdKey = "payId";          // the publisher's record of an unanswered payment
constexpr const char* productIdKey = "productId";  // the product requested last
constexpr const char* notAskedKey = "payment_not_asked";
constexpr const char* owedKey = "product_owed";
constexpr const char* unansweredKey = "payments_set_aside";

constexpr double longestWait = 5;  // seconds in the foreground; no answer is expected after that

std::string LastProduct() {
  return Preferences::GetText(productIdKey);
}

// Whether there is a payment whose result isn't known.
bool IsPaymentOpen() {
  if (Preferences::Has(notAskedKey)) {
    const SavedTogether dropped;
    Preferences::Delete(payIdKey);
    Preferences::Delete(notAskedKey);
  }
  return Preferences::Has(payIdKey);
}

// The payments that were set aside, as pay id and product. The publisher knows only the latest payment of
// each id.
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

// A scene may start this before the controller exists, which belongs to a scene as well.
Steps QvInAppPurchaseAndroid::StartWithController() {
  while (!SdkProxyController::Instance()) co_await NextFrame{};
  setupFinished("success");
}

// Waiting for an answer. While one is due, the publisher isn't asked anything else, because a new request
// would replace the callbacks of the previous one.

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
    Log::Error("the publisher does not sell ", productId);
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

// The next payment's record replaces the last one's, so the last payment is checked first. If it turns out to
// be paid, its product is delivered and the new payment is dropped, since the player may not want more. The
// same product can't be bought again until the publisher has answered about the last payment, because the
// publisher would forget that payment.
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

// The publisher's bridge writes its own record before money can move, so these writes can't form one group.
// If the preferences can't be saved, the payment is refused. KeepRoom reserves space for all later writes, up
// to the credit.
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

// The same write removes the publisher's record. Only one product is owed at a time, so an earlier one is
// delivered first.
void QvInAppPurchaseAndroid::NoteAsOwed(SdkProxy&, const int& payId) {
  DeliverOwed();
  DropUnanswered(payId);
  auto paid = std::ranges::find(payPoints_, payId, &PayPoint::id);
  Preferences::SetText(owedKey, paid == payPoints_.end() ? LastProduct() : paid->code);
  Preferences::Save();
  Run(DeliverSoon());
}

// Delivers a payment whose callback has been replaced. If the callback still exists, it has delivered the
// payment by then.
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
  if (productId.empty()) Preferences::Delete(owedKey);  // the product is no longer known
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

// The store's own window also pauses the game. When the player returns from it, the answer to the payment is
// about to arrive, so this waits for it first.
Steps QvInAppPurchaseAndroid::CheckAfterTheWait() {
  while (IsAnswerDue() || isNextWaiting_) co_await NextFrame{};
  CheckOpenPayment(0);
}

// Checks the payment with this id if there is one, otherwise the one that has waited longest.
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
    LogCaught("the check of a payment");  // treated like a missing answer
  }
}

// The payment may still be open in front of the player. Its record is removed only when the payment itself
// fails.
void QvInAppPurchaseAndroid::OnNotKnown(const FailedEventArgs&) {
  isAsked_ = false;
  if (!IsPaymentOpen() && !isNextWaiting_) purchaseFailed(LastProduct());
}

// A check of this payment replaced its callbacks and has been answered already, so the refusal has to be
// handled here.
void QvInAppPurchaseAndroid::OnRefused(SdkProxy&, const FailedEventArgs& why) {
  waitsSince_ = Clock::RealTime();
  if (!isAsked_) OnNotKnown(why);
}

// Makes a payment that was set aside the current one. If the last payment has no answer either, it is set
// aside in turn.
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

// Prices. All tiles of a shop ask in the same frame, and each list costs the publisher a hundred calls, so
// the list is read once per frame.

QvInAppPurchaseAndroid::PayPoint QvInAppPurchaseAndroid::FindPayPoint(const std::string& productId) {
  if (std::exchange(frameOfPayPoints_, Clock::Frame()) != Clock::Frame()) {
    try {
      payPoints_ = SdkProxyController::GetPayPoints();
    } catch (...) {
      LogCaught("the publisher's prices");  // keeps the prices read before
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
