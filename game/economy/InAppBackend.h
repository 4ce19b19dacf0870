// Where things are bought for money. Whoever sells asks for a product by its id, and hears of the outcome as
// a listener, some time later: of his own purchase, and of all others.
//
//   void OnEnabled() override { InAppBackend::AddListener(this); }
//   void OnDisabled() override { InAppBackend::RemoveListener(this); }
//   void ButtonCallback_OnBuy() { InAppBackend::PurchaseItem("coins1"); }
//   void OnPurchase(const InAppBackend::PurchaseEventArguments& purchase) override { ... }
//
// By the time the listeners hear of a success, what was bought is credited and saved.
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
  class Listener {  // a component
   public:
    virtual ~Listener() = default;
    virtual void OnInitialized(const InitializeArguments&) {}  // prices are known from here on
    virtual void OnPurchase(const PurchaseEventArguments&) {}
  };

  // For everybody, at any time. One that is gone hears nothing more; one that comes twice hears all once.
  static void AddListener(Listener* listener);
  static void RemoveListener(Listener* listener);
  static void PurchaseItem(const std::string& productId);
  static const OffersDB::ProductDefinition* FindInAppForId(const std::string& productId);  // or none

  // What to write on a button. Each asks the publisher, so not in every frame.
  static std::string LocalisedPriceString(const std::string& productId);
  static std::string PriceText(const OffersDB::ProductDefinition* product);  // empty for none

  // Called for each product that was credited, as it was credited, after the listeners: the dialogs hand it
  // in, and it shows the player what he has got.
  using Thank = void(const OffersDB::ProductDefinition& product);
  static void LetThank(Thank* thank);

  void Init() override;         // purchasing begins as soon as there is a publisher
  void InitializePurchasing();  // once is enough
  bool IsInitialized() const { return inApp; }

  void OnAppPaused(bool paused) override;

 private:
  Ref<QvInAppPurchase> inApp;

  void OnSetupComplete(bool success);
  void OnProductPurchased(const QvInAppPurchase::PurchaseResponse& response);
  void Credit(const OffersDB::ProductDefinition& product, const std::string& token);
};
