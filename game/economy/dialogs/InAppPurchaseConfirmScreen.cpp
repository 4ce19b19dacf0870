#include "game/economy/dialogs/InAppPurchaseConfirmScreen.h"

#include "engine/base/Clock.h"
#include "engine/ui/BackKey.h"
#include "game/core/QvUtil.h"
#include "game/shell/QvSoundSystem.h"

using QvMatch3::NavigationManager;

void InAppPurchaseConfirmScreen::Show(const OffersDB::ProductDefinition& product, bool isProductBought) {
  if (isProductBought && isShowSuspended) return suspendedArguments.push_back({product, true});
  suspendedArguments.clear();
  isShowSuspended = false;
  purchaseArguments = {product, isProductBought};
  OpenScreen(this);
}

void InAppPurchaseConfirmScreen::ResumeShow() {
  isShowSuspended = false;
  if (suspendedArguments.empty()) return;
  const PurchaseArguments last = suspendedArguments.back();
  Show(last.productToBuy, true);
}

void InAppPurchaseConfirmScreen::Thank(const OffersDB::ProductDefinition& product) {
  auto* screen = FindScreen<InAppPurchaseConfirmScreen>();
  if (!screen) return;
  if (!screen->object().active()) return screen->Show(product, true);
  screen->purchaseArguments = {product, true};
  screen->ShowTile();
  screen->updateAnimation.Start(screen->DoShowPurchasedItem());
}

void InAppPurchaseConfirmScreen::Hide() {
  CloseScreen(this);
}

void InAppPurchaseConfirmScreen::OnGoBack(NavigationManager&) {
  if (updateAnimation) return ButtonCallback_OnConfirm();
  Hide();
  QvSoundSystem::Play(SFXType::CancelPress);
}

void InAppPurchaseConfirmScreen::OnEnabled() {
  InAppBackend::AddListener(this);
  Init();
}

void InAppPurchaseConfirmScreen::OnDisabled() {
  InAppBackend::RemoveListener(this);
}

void InAppPurchaseConfirmScreen::Init() {
  updateAnimation.Stop();
  QvUtil::Hide(widgetsToHide);
  ShowTile();
  confirmState = {};
  loadingStyle.Apply();
  if (purchaseArguments.isProductBought) {
    updateAnimation.Start(DoShowPurchasedItem());
  } else {
    InAppBackend::PurchaseItem(std::string(purchaseArguments.productToBuy.productID));
  }
}

void InAppPurchaseConfirmScreen::OnFrame() {
  if (!goods) return;
  constexpr float speed = 6;  // per second
  const float step = speed * Clock::UnscaledFrameTime();
  goods->alpha = Clamp01(goods->alpha + (BackKey::IsKept() ? -step : step));
}

void InAppPurchaseConfirmScreen::ShowTile() {
  const OffersDB::ProductDefinition& product = purchaseArguments.productToBuy;
  const bool isNamed = product.offer.isNamedOffer();
  ShopTile* tile = isNamed ? static_cast<ShopTile*>(namedPrefab) : notNamedPrefab;
  QvUtil::SetActive(namedPrefab, isNamed);
  QvUtil::SetActive(notNamedPrefab, !isNamed);
  if (tile) tile->Init(product);
}

// Successes are handled by Thank, which is called after all listeners.
void InAppPurchaseConfirmScreen::OnPurchase(const InAppBackend::PurchaseEventArguments& purchase) {
  if (!updateAnimation && !purchase.isSuccess) Hide();
}

// If the player closes the window during the payment, a question opens above this screen and must be answered
// first.
Steps InAppPurchaseConfirmScreen::DoShowPurchasedItem() {
  while (!IsTopScreen(this)) co_await NextFrame{};
  purchaseSuccessStyle.Apply();
  ShowConfettiParticle();
  QvUtil::Show(successAnimationContainer);
  QvSoundSystem::Play(SFXType::PurchaseSuccess);
  co_await DoWaitForConfirm();
  Hide();
}

// Waits as long as it takes. If the screen closed by itself, a tap meant for it could hit "Play" or the board
// behind it.
Steps InAppPurchaseConfirmScreen::DoWaitForConfirm() {
  confirmState = {.isWaitingForConfirm = true};
  while (!confirmState.isConfirmed) co_await NextFrame{};
  confirmState = {};
}

void InAppPurchaseConfirmScreen::ShowConfettiParticle() {
  if (confettiParticle) QvUtil::Show(confettiParticle->Copy(&object(), false));
}
