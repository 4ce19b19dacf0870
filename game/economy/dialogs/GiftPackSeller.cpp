#include "game/economy/dialogs/GiftPackSeller.h"

#include "game/core/QvUtil.h"

void GiftPackSeller::InitGiftPack() const {
  const auto* product = InAppBackend::FindInAppForId(giftPackProductId);
  if (!product) return;
  QvUtil::ChangeText(giftPackPriceLabel, InAppBackend::PriceText(product));
  const auto& lines = product->offer.config;
  for (size_t i = 0; i < std::min(lines.size(), giftPackCountLabels.size()); ++i)
    QvUtil::ChangeText(giftPackCountLabels[i], lines[i].Amount());
}
