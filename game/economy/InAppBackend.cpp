#include "game/economy/InAppBackend.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/scene/Guard.h"
#include "engine/store/Files.h"
#include "game/core/AuthoringTool.h"
#include "game/economy/EconomyEvents.h"
#include "game/economy/SpecialOfferManager.h"
#include "game/persistence/MinorNews.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/api/OrvaneClientFactory.h"

namespace {

using Listener = InAppBackend::Listener;

Static<std::vector<Ref<Listener>>> listeners;
Static<InAppBackend::Thank*> thankFor;

bool Listens(const Listener* listener) {
  return std::ranges::any_of(*listeners, [&](auto& one) { return one == listener; });
}

// Listeners may remove themselves and others while they are called.
template <class Argument>
void Tell(void (Listener::*what)(const Argument&), const std::type_identity_t<Argument>& argument) {
  const auto snapshot = *listeners;
  for (auto& listener : snapshot) {
    if (!listener || !Listens(listener)) continue;
    try {
      ((*listener).*what)(argument);
    } catch (...) {
      LogCaught("a listener of purchases");
    }
  }
}

void CallListenersOnPurchase(bool isSuccess, const std::string& productId) {
  Tell(&Listener::OnPurchase, {isSuccess, productId});
}

}  // namespace

void InAppBackend::AddListener(Listener* listener) {
  std::erase_if(*listeners, [](auto& one) { return !one; });
  if (!Listens(listener)) listeners->push_back(listener);
}

void InAppBackend::RemoveListener(Listener* listener) {
  std::erase_if(*listeners, [&](auto& one) { return one == listener; });
}

void InAppBackend::LetThank(Thank* thank) {
  *thankFor = thank;
}

// Setting up.

void InAppBackend::Init() {
  Orvane::OrvaneClientFactory::WhenThere({this, &InAppBackend::InitializePurchasing});
}

void InAppBackend::InitializePurchasing() {
  if (inApp) return;
  inApp = QvInAppPurchase::instance();
  inApp->onSetupComplete.Add({this, &InAppBackend::OnSetupComplete});
  inApp->onPurchaseComplete.Add({this, &InAppBackend::OnProductPurchased});

  std::vector<std::string> consumableProductIds, nonConsumableProductIds;
  for (auto& product : OffersDB::instance()->products) {
    auto& ids = product.isConsumable() ? consumableProductIds : nonConsumableProductIds;
    if (!product.productID.empty()) ids.push_back(product.productID);
  }
  inApp->start(consumableProductIds, nonConsumableProductIds);
}

void InAppBackend::OnSetupComplete(bool success) {
  if (success) inApp->restorePurchases();
  Tell(&Listener::OnInitialized, {success});
}

void InAppBackend::OnAppPaused(bool paused) {
  if (!paused && inApp) inApp->restorePurchases();
}

// Products and prices.

const OffersDB::ProductDefinition* InAppBackend::FindInAppForId(const std::string& productId) {
  return OffersDB::instance() ? OffersDB::instance()->GetProduct(productId) : nullptr;
}

std::string InAppBackend::LocalisedPriceString(const std::string& productId) {
  auto* backend = instance();
  return backend && backend->inApp ? backend->inApp->GetFormatedPrice(productId) : "Buy";
}

std::string InAppBackend::PriceText(const OffersDB::ProductDefinition* product) {
  if (!product) return "";
  if (AuthoringTool::isOpen() && !product->mocupPrice.empty()) return product->mocupPrice;
  return LocalisedPriceString(product->productID);
}

// Buying.

void InAppBackend::PurchaseItem(const std::string& productId) {
  auto* backend = instance();
  if (!backend || !backend->inApp || !FindInAppForId(productId))
    return CallListenersOnPurchase(false, productId);
  backend->inApp->buy(productId);
}

void InAppBackend::OnProductPurchased(const QvInAppPurchase::PurchaseResponse& response) {
  const auto& [productId, token, code] = response;
  if (!response.success()) return CallListenersOnPurchase(false, productId);
  const auto* product = FindInAppForId(productId);
  if (!product) {
    Log::Error("an unknown product was paid for: ", productId);
    return CallListenersOnPurchase(false, productId);
  }
  if (QvPlayerSettings::instance()->IsPurchaseConsumed(token)) {
    Log::Info("PURCHASE ALREADY CONSUMED");
    inApp->consumePurchase(token);
    return CallListenersOnPurchase(false, productId);
  }
  const OffersDB::ProductDefinition credited = product->AsCredited();
  Credit(*product, token);

  Analytics::IAPEvent event;
  event.purchaseArguments = {true, productId};
  event.inAppObject = product;
  event.purchaseToken = token;
  event.Send();
  CallListenersOnPurchase(true, productId);
  if (*thankFor) (*thankFor)(credited);
}

void InAppBackend::Credit(const OffersDB::ProductDefinition& product, const std::string& token) {
  {
    const SavedTogether credited;
    const MinorNews paid;
    const int coins = product.AsCredited().coins();
    product.ConsumeProduct();
    SpecialOfferManager::instance()->OnPurchased(product);
    inApp->consumePurchase(token);
    ProtoModels::InAppPurchaseDAO purchase;
    purchase.productId = product.productID;
    purchase.coins = coins;
    purchase.purchasedSomething = true;
    if (!token.empty()) purchase.receipt = token;
    purchase.timeUtc = Clock::UtcTicks();
    QvPlayerSettings::instance()->AddPurchase(std::move(purchase));
  }
  Files::WaitForDisk();  // so that not even a power cut loses a paid product
}
