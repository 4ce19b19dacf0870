#include "game/economy/dialogs/CurrencyPurchaseDialogBigPrefab.h"

#include <limits>

#include "game/core/Localization.h"
#include "game/core/QvUtil.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogEconomyPrefab.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogMultyPrefab.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogPowerupPrefab.h"
#include "game/economy/dialogs/PagePacking.h"

void CurrencyPurchaseDialogBigPrefab::Init(const OffersDB::ProductDefinition& offered) {
  ShopTile::Init(offered);
  const std::string title = Orvane::Utils::Localization::GetTranslation("OfferName/" + offered.offer.name);
  for (Label* label : ribbonLabels) QvUtil::ChangeText(label, title);
  QvUtil::SetActive(promptImage, offered.prompt);
  ShowLook(offered.offer.name);
  ShowContents();
}

void CurrencyPurchaseDialogBigPrefab::ShowLook(const std::string& name) {
  bool isNamed = false;
  for (const NamedVisualConfig& look : visualConfigs) {
    QvUtil::SetActive(look.image, look.name == name);
    isNamed |= look.name == name;
  }
  QvUtil::SetActive(defaulVisualConfig, !isNamed);
}

void CurrencyPurchaseDialogBigPrefab::ShowContents() {
  std::vector<const OffersDB::OfferConfig*> currencies, boosters;
  for (const OffersDB::OfferConfig& line : product.offer.config) {
    (line.usePrice ? currencies : boosters).push_back(&line);
  }
  const size_t perRow = static_cast<size_t>(std::max(powerupsPerRow, 1));
  const size_t rows = (boosters.size() + perRow - 1) / perRow;

  PageItemInfo lines{
      .space = SizeOf(*economyPrefabContainer), .count = static_cast<int>(currencies.size()), .rank = 0};
  lines.spacingInfo = {.size = {infoContainer->rect().width, std::numeric_limits<float>::infinity()},
                       .offset = offset,
                       .direction = {0, -1}};
  PageItemInfo groups = lines;
  groups.space = SizeOf(*powerupGroupPrefabContainer);
  groups.count = static_cast<int>(rows);
  groups.rank = 1;
  std::vector<PageItemInfo> infos{lines, groups};
  PageConfig().Pack(infos);

  for (ComponentPool* pool : {&economyPrefabsPool, &powerupPrefabsPool, &powerupGroupPrefabPool})
    pool->Clear();
  auto place = [&](RectTransform& rect, const PageSpace::FittingResult& result) {
    QvUtil::uiUtil.PositionRectInsideRect(*infoContainer, rect, result.position);
    const Vector3 local = rect.LocalPosition();
    rect.SetLocalPosition({local.x, local.y, 0});
  };

  for (size_t row = 0; row < rows; ++row) {
    auto* group = powerupGroupPrefabPool.Next<CurrencyPurchaseDialogMultyPrefab>(true);
    std::vector<Ref<RectTransform>> icons;
    for (size_t i = row * perRow; i < std::min(boosters.size(), (row + 1) * perRow); ++i) {
      auto* icon = powerupPrefabsPool.Next<CurrencyPurchaseDialogPowerupPrefab>(true);
      icon->Init(*boosters[i]);
      icons.push_back(icon->object().rect());
    }
    group->Init(icons);
    RectTransform& line = *group->object().rect();
    place(line, infos[1].results[row]);
    auto slotOf = [](RectTransform* icon) { return icon->object().parent()->transform().LocalPosition().x; };
    const float middle = (slotOf(icons.front()) + slotOf(icons.back())) / 2;
    line.SetOffset(line.offset - Vector2(middle, 0));  // centres a row that isn't full
  }

  std::vector<Ref<RectTransform>> currencyLines;
  for (size_t i = 0; i < currencies.size(); ++i) {
    auto* line = economyPrefabsPool.Next<CurrencyPurchaseDialogEconomyPrefab>(true);
    line->Init(*currencies[i]);
    place(*line->object().rect(), infos[0].results[i]);
    currencyLines.push_back(line->object().rect());
  }
  for (ComponentPool* pool : {&economyPrefabsPool, &powerupPrefabsPool, &powerupGroupPrefabPool})
    pool->HideNotUsed();
  SplitBands(currencyLines);
}

// The coins fill a band at the top, as high as their lines. Without coins the band has no height.
void CurrencyPurchaseDialogBigPrefab::SplitBands(const std::vector<Ref<RectTransform>>& currencyLines) {
  RectTransform* whole = economyContainer ? economyContainer->object().parent()->rect() : nullptr;
  if (!whole) return;
  const float height = QvUtil::uiUtil.GetWorldDimensions(*whole).y;
  const auto [low, high] = QvUtil::uiUtil.GetAABB(currencyLines);
  const float share = currencyLines.empty() || height <= 0 ? 0 : (high.y - low.y) / height;
  auto stretch = [](RectTransform* band, Vector2 from, Vector2 to) {
    if (!band) return;
    band->SetAnchors(from, to);
    band->SetOffset({0, 0});
    band->SetSize({0, 0});
  };
  stretch(economyContainer, {0, 1 - share}, {1, 1});
  stretch(powerupContainer, {0, 0}, {1, 1 - share});
}
