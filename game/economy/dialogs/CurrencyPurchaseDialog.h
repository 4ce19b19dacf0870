// The shop: everything that is sold for money, in one row. Offers with a name come first, each as a large
// tile, then the coin packs in columns. The first page holds a few of them, and a button that leads to all;
// those scroll sideways.
//
// How many there are, and how large, comes from the catalogue and from the tiles' templates. Each time it
// opens it takes one tap: the tile that is chosen leads to the payment.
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
  ComponentPool namedOffersPool, unamedOffersPool, unamedGroupContainerPool;  // all in offersContainer
  Ref<RectTransform> offersContainer;                              // what scrolls; its pivot is its middle
  Ref<RectTransform> namedOffersContainer, unamedOffersContainer;  // as large as a big tile, and as a column
  Ref<RectTransform> nextButtonContainer;
  Vector2 spacingBigPrefabs{0}, spacingSmallPrefabs{0}, groupsSpacing{0};
  int smallItemsPerGroup = 2;
  Ref<Label> coinsCurrencyLabel;
  Ref<Object> firstPackNote;  // says what "×2" on the packs means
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

  bool TakeTap();  // whether a tile may be chosen now; only the first one may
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
  Operation afterwards_ = nullptr;  // what comes when all tiles are out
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
