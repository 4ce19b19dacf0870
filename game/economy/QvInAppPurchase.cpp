#include "game/economy/QvInAppPurchase.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/scene/World.h"
#include "game/core/ConfigBase.h"
#include "game/core/QvFormat.h"
#include "game/economy/QvInAppPurchaseAndroid.h"

namespace {

constexpr const char* objectName = "QvInAppPurchase";

Static<Ref<QvInAppPurchase>> made;

bool IsSuccess(std::string text) {
  for (char& letter : text) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  return text == "success";
}

}  // namespace

QvInAppPurchase* QvInAppPurchase::instance() {
  if (*made) return *made;
  Object* object = World::Find(objectName);
  if (!object) object = World::Create(objectName);
  World::Keep(*object);
  *made = object->Get<QvInAppPurchase>();
  if (*made) return *made;
  if (ConfigBase::instance()->inAppProvider == ConfigBase::InAppProvider::AmazonInApp) {
    *made = object->Add<QvInAppPurchaseAmazon>();
  } else {
    *made = object->Add<QvInAppPurchaseAndroid>();
  }
  (*made)->Init();
  return *made;
}

void QvInAppPurchase::updateProductList(const std::vector<std::string>& consumableSkuList,
                                        const std::vector<std::string>& nonConsumableSkuList) {
  updateProductList(QvFormat::Implode(consumableSkuList, ","), QvFormat::Implode(nonConsumableSkuList, ","));
}

void QvInAppPurchase::purchaseComplete(const std::string& productId) {
  onPurchaseComplete.Call({.productId = productId});
}

void QvInAppPurchase::purchaseCompleteJSON(const std::string& json) {
  PurchaseResponse purchase;
  try {
    const Json report = ParseJson(json);
    purchase = {.productId = report.at("sku"), .purchaseToken = report.at("purchaseToken")};
  } catch (const std::exception&) {
    return Log::Info("NOT KNOWN PURCHASE");
  }
  onPurchaseComplete.Call(purchase);
}

void QvInAppPurchase::purchaseAlreadyOwned(const std::string& productId) {
  Log::Info("purchaseAlreadyOwned");
  onPurchaseComplete.Call({.productId = productId, .responseCode = PurchaseResponseCode::AlreadyOwned});
}

void QvInAppPurchase::purchaseUnknownError(const std::string& productId) {
  Log::Info("purchaseUnknownError");
  onPurchaseComplete.Call({.productId = productId, .responseCode = PurchaseResponseCode::UnknownError});
}

void QvInAppPurchase::purchaseFailed(const std::string& productId) {
  Log::Info("purchaseFailed");
  onPurchaseComplete.Call({.productId = productId, .responseCode = PurchaseResponseCode::Failed});
}

void QvInAppPurchase::purchaseCanceled(const std::string& productId) {
  Log::Info("purchaseCanceled");
  onPurchaseComplete.Call({.productId = productId, .responseCode = PurchaseResponseCode::Canceled});
}

void QvInAppPurchase::purchaseConsumeFailed(const std::string& token) {
  Log::Info("purchaseConsumeFailed ", token);
}

void QvInAppPurchase::purchaseConsumeSuccess(const std::string& token) {
  Log::Info("purchaseConsumeSuccess ", token);
}

void QvInAppPurchase::setupFinished(const std::string& success) {
  onSetupComplete.Call(IsSuccess(success));
}

void QvInAppPurchase::queryInventoryFinished(const std::string& success) {
  Log::Info("Query inventory ", IsSuccess(success) ? "True" : "False");
  onQueryInventoryComplete.Call(IsSuccess(success));
}
