// Buys through the publisher. A payment that is killed at any moment is credited once, or was never paid. All
// of it stands in the preferences, and each step is one write:
//
//   1. The payment's record and the product, marked as not asked for yet: a start drops a marked record.
//   2. The publisher knows: the mark goes. A start asks what became of a record without it.
//   3. It was paid: the record goes, and the product is owed. A start credits it.
//   4. The product is credited, and nothing is owed any more.
//
// A payment that is answered late is credited too, when another one has begun or it was given up. One that is
// not answered before the next begins is set aside: the next starts, and returns to the game, ask for it
// again.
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

  bool isAsked_ = false;  // for a payment, or what became of one
  bool isPaused_ = false;
  double waitsSince_ = 0;       // in front
  bool isNextWaiting_ = false;  // until it is settled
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
