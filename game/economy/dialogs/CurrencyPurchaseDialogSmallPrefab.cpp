#include "game/economy/dialogs/CurrencyPurchaseDialogSmallPrefab.h"

#include "game/core/QvUtil.h"

void CurrencyPurchaseDialogSmallPrefab::Init(const OffersDB::ProductDefinition& offered) {
  ShopTile::Init(offered);
  QvUtil::SetActive(promptImage, OffersDB::IsFirstPackDoubled());
  const auto& lines = offered.offer.config;
  const OffersDB::OfferConfig line = lines.empty() ? OffersDB::OfferConfig() : lines.front();
  CurrencyPurchaseDialogEconomyPrefab::Show(visualConfigs, line);
  for (const AmountPicture& picture : amountPictures) {
    if (line.price.cost >= picture.from) QvUtil::SetSprite(amountImage, picture.sprite);
  }
}
