// Shows the product while its payment is under way, and then confirms the purchase. It also confirms earlier
// payments that are credited only now, even those from a previous run of the game.
//
// It replaces the screen that was open before, and returns to it afterwards.
#pragma once

#include "game/core/VisualStyleSet.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogBigPrefab.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogSmallPrefab.h"
#include "game/shell/UILayer.h"

class InAppPurchaseConfirmScreen : public UILayer, public InAppBackend::Listener {
 public:
  struct PurchaseArguments {
    OffersDB::ProductDefinition productToBuy;
    bool isProductBought = false;  // if false, Show starts the payment
  };
  struct ConfirmState {
    bool isWaitingForConfirm = false, isConfirmed = false;
  };

  Ref<Object> confettiParticle;
  Ref<RectTransform> successAnimationContainer;
  std::vector<Ref<RectTransform>> widgetsToHide;  // hidden at first
  Ref<Group> goods;  // faded out while the publisher's dialog is in front, because they would show behind it
  Ref<CurrencyPurchaseDialogBigPrefab> namedPrefab;
  Ref<CurrencyPurchaseDialogSmallPrefab> notNamedPrefab;
  VisualStyleSet loadingStyle, purchaseSuccessStyle;

  PurchaseArguments purchaseArguments;

  void Show(const OffersDB::ProductDefinition& product, bool isProductBought);
  void Hide();

  // For ThanksHeldBack: confirmations are delayed until ResumeShow, which shows only the last one.
  void SuspendShow() { isShowSuspended = true; }
  void ResumeShow();

  static void Thank(const OffersDB::ProductDefinition& product);  // passed to InAppBackend::LetThank

  void ButtonCallback_OnConfirm() { confirmState.isConfirmed = confirmState.isWaitingForConfirm; }
  void OnGoBack(QvMatch3::NavigationManager& nav) override;

  void OnEnabled() override;
  void OnDisabled() override;
  void OnPurchase(const InAppBackend::PurchaseEventArguments& purchase) override;
  void OnFrame() override;

  HANDLERS(ButtonCallback_OnConfirm)
  FIELDS_WITH(UILayer, confettiParticle, successAnimationContainer, widgetsToHide, goods, namedPrefab,
              notNamedPrefab, loadingStyle, purchaseSuccessStyle)

 private:
  Runner updateAnimation{*this};
  ConfirmState confirmState;
  bool isShowSuspended = false;
  std::vector<PurchaseArguments> suspendedArguments;

  void Init();
  void ShowTile();
  void ShowConfettiParticle();
  Steps DoShowPurchasedItem();
  Steps DoWaitForConfirm();
};
