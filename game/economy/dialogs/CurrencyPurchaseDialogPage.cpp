// Lays out a page of the shop from the catalogue, and animates its tiles in and out.
#include <limits>
#include <ranges>

#include "game/core/QvUtil.h"
#include "game/economy/dialogs/CurrencyPurchaseDialog.h"

using Products = std::vector<const OffersDB::ProductDefinition*>;

namespace {

void Stretch(RectTransform& rect) {
  rect.SetAnchors({0, 0}, {1, 1});
  rect.SetOffset({0, 0});
  rect.SetSize({0, 0});
}

void SetScale(const ComponentPool& pool, float scale) {
  if (pool.parent) pool.parent->SetLocalScale({scale, scale, 1});
}

}  // namespace

void CurrencyPurchaseDialog::LayOut() {
  Stretch(*offersContainer);
  SetScale(unamedOffersPool, 1);

  Products named, packs;
  for (const OffersDB::ProductDefinition& product : offers->products) {
    if (product.active && product.activeInShop)
      (product.offer.isNamedOffer() ? named : packs).push_back(&product);
  }

  const bool isFirst = type == PageType::FirstPage;
  const int perGroup = std::max(smallItemsPerGroup, 1), count = static_cast<int>(packs.size());
  const Vector2 space(std::numeric_limits<float>::infinity(), offersContainer->rect().height);
  std::vector<PageItemInfo> infos(2);
  infos[0] = {.space = SizeOf(*namedOffersContainer),
              .count = static_cast<int>(named.size()),
              .rank = 0,
              .spacingInfo = {space, spacingBigPrefabs, groupsSpacing, {1, 0}}};
  infos[1] = {.space = SizeOf(*unamedOffersContainer),
              .count = isFirst ? count / perGroup + 1 : (count + perGroup - 1) / perGroup,
              .rank = 1,
              .spacingInfo = {space, spacingSmallPrefabs, groupsSpacing, {1, 0}}};
  (isFirst ? firstPageConfig : defaultPageConfig).Pack(infos);

  for (ComponentPool* pool : {&namedOffersPool, &unamedOffersPool, &unamedGroupContainerPool}) pool->Clear();
  bigItems.clear();
  smallItems.clear();
  groupSmallItems.clear();
  for (size_t i = 0; i < infos[0].results.size(); ++i) {
    auto* tile = namedOffersPool.Next<CurrencyPurchaseDialogBigPrefab>(true);
    tile->Init(*named[i]);
    Place(*tile->object().rect(), infos[0].results[i]);
    bigItems.push_back(tile);
  }
  MakeColumns(packs, infos[1].results);
  for (ComponentPool* pool : {&namedOffersPool, &unamedOffersPool, &unamedGroupContainerPool})
    pool->HideNotUsed();
  QvUtil::SetActive(nextButtonContainer, isFirst);

  SizeContent();
  if (isFirst) FitIntoScreen();
}

void CurrencyPurchaseDialog::Place(RectTransform& tile, const PageSpace::FittingResult& place) {
  QvUtil::uiUtil.PositionRectInsideRect(*offersContainer, tile, place.position);
}

// On the first page, the last place is used for the button that leads to all offers.
void CurrencyPurchaseDialog::MakeColumns(const Products& packs,
                                         const std::vector<PageSpace::FittingResult>& places) {
  const bool isFirst = type == PageType::FirstPage;
  const size_t perGroup = static_cast<size_t>(std::max(smallItemsPerGroup, 1));
  const size_t used = std::min(perGroup * places.size(), packs.size() + (isFirst ? 1 : 0));
  for (size_t column = 0; column < places.size(); ++column) {
    std::vector<Ref<RectTransform>> items;
    for (size_t i = column * perGroup; i < std::min(used, (column + 1) * perGroup); ++i) {
      if (isFirst && i + 1 == used) {
        items.push_back(nextButtonContainer);
        continue;
      }
      auto* tile = unamedOffersPool.Next<CurrencyPurchaseDialogSmallPrefab>(true);
      tile->Init(*packs[i]);
      smallItems.push_back(tile);
      items.push_back(tile->object().rect());
    }
    auto* group = unamedGroupContainerPool.Next<CurrencyPurchaseDialogMultyPrefab>(true);
    group->Init(items);
    Place(*group->object().rect(), places[column]);
    groupSmallItems.push_back(group->object().rect());
  }
}

// Centres the visible tiles in the content, even if places in the last column are empty. The content is as
// wide as the tiles. It is centred in its window, or starts at the window's edge if it is wider.
void CurrencyPurchaseDialog::SizeContent() {
  std::vector<Ref<RectTransform>> columns = groupSmallItems, seen;
  for (CurrencyPurchaseDialogBigPrefab* tile : bigItems) columns.push_back(tile->object().rect());
  for (CurrencyPurchaseDialogBigPrefab* tile : bigItems) seen.push_back(tile->object().rect());
  for (CurrencyPurchaseDialogSmallPrefab* tile : smallItems) seen.push_back(tile->object().rect());
  if (type == PageType::FirstPage && !groupSmallItems.empty()) seen.push_back(nextButtonContainer);

  float width = totalScrollingPaddingHorizontalWorldSpace;
  if (!seen.empty()) {
    const auto [low, high] = QvUtil::uiUtil.GetAABB(seen);
    const Vector3 way = offersContainer->Position() - Vector3((low + high) / 2.0f, 0);
    for (RectTransform* column : columns) column->SetPosition(column->Position() + Vector3(way.x, way.y, 0));
    width += high.x - low.x;
  }
  const RectTransform& window = *offersContainer->object().parent()->rect();
  const float half = width / QvUtil::uiUtil.GetWorldDimensions(window).x / 2;
  offersContainer->SetAnchors({0.5f - half, offersContainer->anchorMin.y},
                              {0.5f + half, offersContainer->anchorMax.y});
  offersContainer->SetOffset({0, offersContainer->offset.y});
  offersContainer->SetSize({0, offersContainer->size.y});
  if (scrollRect) scrollRect->ScrollTo({0, 0});
}

// Scales the first page so that all its tiles are visible.
void CurrencyPurchaseDialog::FitIntoScreen() {
  const auto* camera = Registered<Camera>();
  if (!camera) return;
  const Vector2 before = QvUtil::uiUtil.GetWorldDimensions(*offersContainer);
  QvUtil::uiUtil.AnchorRectInsideScreen(*offersContainer, *camera);
  const Vector2 ratio = QvUtil::uiUtil.GetWorldDimensions(*offersContainer) / before;
  SetScale(namedOffersPool, std::min(ratio.x, ratio.y));
}

void CurrencyPurchaseDialog::AnimateIn() {
  float delay = 0;
  for (CurrencyPurchaseDialogBigPrefab* tile : bigItems) {
    tile->AnimateIn(delay);
    delay += animationDelayPerColumn;
  }
  int shown = 0;
  for (CurrencyPurchaseDialogSmallPrefab* tile : smallItems) {
    tile->AnimateIn(delay);
    if (++shown % std::max(smallItemsPerGroup, 1) == 0) delay += animationDelayPerColumn;
  }
  if (nextButton) nextButton->AnimateIn(delay);
}

Steps CurrencyPurchaseDialog::DoAnimateOut() {
  std::vector<Steps> all;
  if (nextButton) all.push_back(nextButton->DoAnimateOut(0));
  float delay = 0;
  int gone = 0;
  for (CurrencyPurchaseDialogSmallPrefab* tile : std::views::reverse(smallItems)) {
    if (++gone % std::max(smallItemsPerGroup, 1) == 0) delay += animationDelayPerColumn;
    all.push_back(tile->DoAnimateOut(delay));
  }
  for (CurrencyPurchaseDialogBigPrefab* tile : std::views::reverse(bigItems)) {
    delay += animationDelayPerColumn;
    all.push_back(tile->DoAnimateOut(delay));
  }
  co_await Together(std::move(all));
  (this->*std::exchange(afterwards_, nullptr))();
}
