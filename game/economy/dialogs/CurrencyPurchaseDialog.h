// The shop: everything that is sold for money, in one row. Named offers come first, each as a large tile,
// followed by the coin packs in columns. The first page shows a few of them and a button that leads to the
// full list, which scrolls sideways.
//
// The number and size of the tiles follow from the catalogue and the tiles' templates. Each time the shop
// opens it accepts one tap: the chosen tile leads to the payment.
#pragma once

#include "engine/ui/ScrollView.h"
#include "game/core/ComponentPool.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogBigPrefab.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogMultyPrefab.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogNextButton.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogSmallPrefab.h"
#include "game/economy/dialogs/PagePacking.h"
#include "game/shell/UILayer.h"

class CurrencyPurchaseDialog : public UILayer {
 public:
  using PageSpace = ::PageSpace;
  using PageItemInfo = ::PageItemInfo;
  using PageConfig = ::PageConfig;
  using LimitTypePageConfig = ::LimitTypePageConfig;
  enum class PageType : int { FirstPage, AllPage };

  Callback<> onHide;
  LimitTypePageConfig firstPageConfig;
  PageConfig defaultPageConfig;
  ComponentPool namedOffersPool, unamedOffersPool, unamedGroupContainerPool;  // all are in offersContainer
  Ref<RectTransform> offersContainer;  // the scrolled content; its pivot is its middle
  Ref<RectTransform> namedOffersContainer, unamedOffersContainer;  // as large as a big tile, and a column
  Ref<RectTransform> nextButtonContainer;
  Vector2 spacingBigPrefabs{0}, spacingSmallPrefabs{0}, groupsSpacing{0};
  int smallItemsPerGroup = 2;
  Ref<Label> coinsCurrencyLabel;
  Ref<Object> firstPackNote;  // explains the "×2" on the packs
  float totalScrollingPaddingHorizontalWorldSpace = 0;
  Ref<ScrollView> scrollRect;
  Ref<OffersDB> offers;
  Ref<CurrencyPurchaseDialogNextButton> nextButton;
  float animationDelayPerColumn = 0.1f;

  std::vector<Ref<RectTransform>> groupSmallItems;
  std::vector<Ref<CurrencyPurchaseDialogSmallPrefab>> smallItems;
  std::vector<Ref<CurrencyPurchaseDialogBigPrefab>> bigItems;
  PageType type = PageType::FirstPage;

  void Show(OffersDB* sold, Callback<> onClosed, bool isModal = false);
  void Hide();

  bool TakeTap();  // true only for the first tap on a tile
  void OnButtonPressed(const ShopTile& tile);

  void ButtonCallback_Next();
  void ButtonCallback_Close();
  void OnGoBack(QvMatch3::NavigationManager&) override { Hide(); }

  void OnEnabled() override;
  void OnScreenChanged() override;

  HANDLERS(ButtonCallback_Next, ButtonCallback_Close)
  FIELDS_WITH(UILayer, firstPageConfig, namedOffersPool, unamedOffersPool, unamedGroupContainerPool,
              offersContainer, namedOffersContainer, unamedOffersContainer, nextButtonContainer,
              spacingBigPrefabs, spacingSmallPrefabs, groupsSpacing, smallItemsPerGroup, coinsCurrencyLabel,
              firstPackNote, totalScrollingPaddingHorizontalWorldSpace, scrollRect, nextButton,
              animationDelayPerColumn)

 private:
  using Operation = void (CurrencyPurchaseDialog::*)();

  Runner animateOutEnum{*this};
  Operation afterwards_ = nullptr;  // called when all tiles have left
  bool isChosen_ = false;           // a tile was tapped

  void Leave(Operation afterwards);
  void OnHideEnd();
  void BuyOffer(const OffersDB::ProductDefinition& product);

  void Init();
  void LayOut();
  void MakeColumns(const std::vector<const OffersDB::ProductDefinition*>& packs,
                   const std::vector<PageSpace::FittingResult>& places);
  void Place(RectTransform& tile, const PageSpace::FittingResult& place);
  void SizeContent();
  void FitIntoScreen();
  void AnimateIn();
  Steps DoAnimateOut();
};
