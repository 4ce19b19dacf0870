// Buys through the publisher. Even if the program is killed at any moment, a payment is credited exactly
// once, or was never made. Its state is stored in the preferences, and each step is a single write. The next
// start of the game continues from there, as said in brackets:
//
//   1. The record and the product are stored, marked as not requested yet. (The record is dropped.)
//   2. The publisher has the request: the mark is removed. (The publisher is asked for the result.)
//   3. The payment succeeded: the record is removed, and the product is owed. (The product is credited.)
//   4. The product is credited, and is no longer owed.
//
// A payment that is answered late is credited as well, even if another one has begun, or the game has stopped
// waiting for it. If there is no answer before the next payment begins, the payment is set aside, and the
// game asks about it again whenever it starts or returns to the foreground.
#pragma once

#include "game/economy/QvInAppPurchase.h"
#include "game/sdk/SdkProxyController.h"

class QvInAppPurchaseAndroid : public QvInAppPurchase {
 public:
  using QvInAppPurchase::updateProductList;
  void updateProductList(const std::string& csvConsumableSkuList,
                         const std::string& csvNonConsumableSkuList) override;
  void Init() override;
  void start(const std::vector<std::string>& productIds,
             const std::vector<std::string>& nonConsumableProductIds) override;
  void buy(const std::string& productId) override;
  void consumePurchase(const std::string& purchaseToken) override;
  void restorePurchases() override { check_.Start(CheckAfterTheWait()); }
  std::string GetFormatedPrice(const std::string& productId) override;
  std::string GetPriceCurrencyCode(const std::string& productId) override;

  void OnAppPaused(bool paused) override;

 private:
  using PayPoint = Orvane::Utils::PayPoint;

  bool isAsked_ = false;  // a payment, or the result of one, was requested
  bool isPaused_ = false;
  double waitsSince_ = 0;       // counted in the foreground
  bool isNextWaiting_ = false;  // for the last payment to be settled
  int paidCount_ = 0;
  Runner check_{*this};
  std::vector<PayPoint> payPoints_;
  int64_t frameOfPayPoints_ = 0;

  bool IsAnswerDue() const;
  void BeginToWait();
  Steps StartWithController();
  void Pay(const PayPoint& point);
  Steps PayAfterTheLast(PayPoint point);
  Steps CheckAfterTheWait();
  void CheckOpenPayment(int payId);
  void TakeUpUnanswered(int payId);
  void Refuse(const std::string& productId, const std::string& why);

  void NoteAsOwed(Orvane::Api::SdkProxy&, const int& payId);
  Steps DeliverSoon();
  void DeliverOwed();
  void Deliver();
  void OnFailed(const Orvane::Api::FailedEventArgs&);
  void OnCanceled();
  void OnNotPaid(Orvane::Api::SdkProxy&) { isAsked_ = false; }
  void OnNotKnown(const Orvane::Api::FailedEventArgs&);
  void OnRefused(Orvane::Api::SdkProxy&, const Orvane::Api::FailedEventArgs& why);

  PayPoint FindPayPoint(const std::string& productId);
};
