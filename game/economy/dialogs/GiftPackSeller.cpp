#include "game/economy/dialogs/GiftPackSeller.h"

#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"

namespace {

std::string Count(const OffersDB::OfferConfig& line) {
  if (line.usePrice) return Concat(line.price.cost);
  if (line.useBoosterType) return QvFormat::Fill("x{0}", line.count);
  return QvFormat::Fill(Orvane::Utils::Localization::GetTranslation("{0}hr"), line.unlimitedLifeTM);
}

}  // namespace

void GiftPackSeller::InitGiftPack() const {
  const auto* product = InAppBackend::FindInAppForId(giftPackProductId);
  if (!product) return;
  QvUtil::ChangeText(giftPackPriceLabel, InAppBackend::PriceText(product));
  const auto& lines = product->offer.config;
  for (size_t i = 0; i < std::min(lines.size(), giftPackCountLabels.size()); ++i)
    QvUtil::ChangeText(giftPackCountLabels[i], Count(lines[i]));
}
