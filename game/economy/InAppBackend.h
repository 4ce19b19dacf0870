// Purchases with money. Request a product by its id. The result arrives later, through a listener. Listeners
// receive the results of all purchases, not only their own.
//
//   void OnEnabled() override { InAppBackend::AddListener(this); }
//   void OnDisabled() override { InAppBackend::RemoveListener(this); }
//   void ButtonCallback_OnBuy() { InAppBackend::PurchaseItem("coins1"); }
//   void OnPurchase(const InAppBackend::PurchaseEventArguments& purchase) override { ... }
//
// When the listeners are told of a success, the product has already been credited and saved.
#pragma once

#include "game/economy/OffersDB.h"
#include "game/economy/QvInAppPurchase.h"

class InAppBackend : public BehaviourSingletonInit<InAppBackend> {
 public:
  struct InitializeArguments {
    bool isSuccess = false;
  };
  struct PurchaseEventArguments {
    bool isSuccess = false;
    std::string productId;
  };
  class Listener {  // must be a component
   public:
    virtual ~Listener() = default;
    virtual void OnInitialized(const InitializeArguments&) {}  // if isSuccess, prices are known now
    virtual void OnPurchase(const PurchaseEventArguments&) {}
  };

  // These may be called at any time. A destroyed listener is skipped, and one added twice is called once.
  static void AddListener(Listener* listener);
  static void RemoveListener(Listener* listener);
  static void PurchaseItem(const std::string& productId);
  static const OffersDB::ProductDefinition* FindInAppForId(const std::string& productId);  // may be null

  // The text for a button. Each call asks the publisher, so don't call these in every frame.
  static std::string LocalisedPriceString(const std::string& productId);
  static std::string PriceText(const OffersDB::ProductDefinition* product);  // empty for null

  // Called after the listeners for each credited product, with the amounts that were credited. The dialogs
  // set this function, to show players what they received.
  using Thank = void(const OffersDB::ProductDefinition& product);
  static void LetThank(Thank* thank);

  void Init() override;         // initialises purchasing once there is a publisher
  void InitializePurchasing();  // further calls have no effect
  bool IsInitialized() const { return inApp; }

  void OnAppPaused(bool paused) override;

 private:
  Ref<QvInAppPurchase> inApp;

  void OnSetupComplete(bool success);
  void OnProductPurchased(const QvInAppPurchase::PurchaseResponse& response);
  void Credit(const OffersDB::ProductDefinition& product, const std::string& token);
};
