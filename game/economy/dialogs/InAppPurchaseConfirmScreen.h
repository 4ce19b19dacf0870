// Accompanies a purchase: it shows what is being bought while the payment runs, and then that it is there.
// What was paid for earlier, in another run of the game even, is thanked for here too.
//
// It covers what was there before, and gives it back.
#pragma once

#include "game/core/VisualStyleSet.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogBigPrefab.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogSmallPrefab.h"
#include "game/shell/UILayer.h"

class InAppPurchaseConfirmScreen : public UILayer, public InAppBackend::Listener {
 public:
  struct PurchaseArguments {
    OffersDB::ProductDefinition productToBuy;
    bool isProductBought = false;  // else it is bought now
  };
  struct ConfirmState {
    bool isWaitingForConfirm = false, isConfirmed = false;
  };

  Ref<Object> confettiParticle;
  Ref<RectTransform> successAnimationContainer;
  std::vector<Ref<RectTransform>> widgetsToHide;  // until it is known what to show
  Ref<Group> goods;  // fade while the publisher asks in front of them: they would look out from behind that
  Ref<CurrencyPurchaseDialogBigPrefab> namedPrefab;
  Ref<CurrencyPurchaseDialogSmallPrefab> notNamedPrefab;
  VisualStyleSet loadingStyle, purchaseSuccessStyle;

  PurchaseArguments purchaseArguments;

  void Show(const OffersDB::ProductDefinition& product, bool isProductBought);
  void Hide();

  // For a home that is busy: thanks wait, and only the last ones are shown.
  void SuspendShow() { isShowSuspended = true; }
  void ResumeShow();

  static void Thank(const OffersDB::ProductDefinition& product);  // for InAppBackend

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
