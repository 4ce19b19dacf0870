// Interface to a store that sells for money. It is told what to buy, and reports each result as an event. The
// configuration selects the store.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"

class QvInAppPurchase : public Component {
 public:
  enum class PurchaseResponseCode : int32_t {
    AlreadyOwned = 0,
    ConsumeFailed = 3,
    UnknownError = 4,
    Failed = 5,
    Canceled = 6,
    Success = 7
  };
  struct PurchaseResponse {
    std::string productId;
    std::string purchaseToken;  // empty if the store provides none
    PurchaseResponseCode responseCode = PurchaseResponseCode::Success;

    bool success() const { return responseCode == PurchaseResponseCode::Success; }
  };

  Listeners<const PurchaseResponse&> onPurchaseComplete;
  Listeners<bool> onSetupComplete, onQueryInventoryComplete;

  static QvInAppPurchase* instance();  // created at the first use; outlives the scenes

  // Requests to the store. The defaults do nothing.
  virtual void updateProductList(const std::vector<std::string>& consumableSkuList,
                                 const std::vector<std::string>& nonConsumableSkuList);
  virtual void updateProductList(const std::string& /*csvConsumableSkuList*/,
                                 const std::string& /*csvNonConsumableSkuList*/) {}
  virtual void Init() {}
  virtual void start(const std::vector<std::string>& /*productIds*/,
                     const std::vector<std::string>& /*nonConsumableProductIds*/) {}
  virtual void buy(const std::string& /*productId*/) {}
  virtual void consumePurchase(const std::string& /*purchaseToken*/) {}  // the purchase was credited
  virtual void restorePurchases() {}  // asks for the results of unanswered payments
  virtual std::string GetFormatedPrice(const std::string& /*productId*/) { return "- Buy -"; }
  virtual void QueryInventory() {}
  virtual bool IsInventoryAvailable() { return false; }
  virtual std::string GetPriceCurrencyCode(const std::string& /*productId*/) { return ""; }
  virtual std::string GetPriceAmountMicros(const std::string& /*productId*/) { return ""; }

  // Reports from the store.
  void purchaseComplete(const std::string& productId);
  void purchaseCompleteJSON(const std::string& json);  // {"sku": "coins1", "purchaseToken": "..."}
  void purchaseAlreadyOwned(const std::string& productId);
  void purchaseUnknownError(const std::string& productId);
  void purchaseFailed(const std::string& productId);
  void purchaseCanceled(const std::string& productId);
  void purchaseConsumeFailed(const std::string& token);
  void purchaseConsumeSuccess(const std::string& token);
  void setupFinished(const std::string& success);  // anything but "success" is a failure
  void queryInventoryFinished(const std::string& success);
};

// A store that isn't connected yet: nothing can be bought there.
class QvInAppPurchaseAmazon : public QvInAppPurchase {};
