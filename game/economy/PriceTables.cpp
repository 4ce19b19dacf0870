#include "game/economy/PriceTables.h"

#include <algorithm>

#include "game/match3/play/StageState.h"

const BuyMovesPricesConfig::OfferConfig& BuyMovesPricesConfig::GetOffer(int index) const {
  return offers[static_cast<size_t>(std::clamp(index, 0, static_cast<int>(offers.size()) - 1))];
}

const BuyMovesPricesConfig::OfferConfig& BuyMovesPricesConfig::GetOffer(
    const QvMatch3::StageState& state) const {
  size_t taken = 0;
  for (auto& board : state.gameProgressList) taken += board.game->moveOffersBought.size();
  return GetOffer(static_cast<int>(taken));
}

SingleCurrencyPrice LivesPriceConfig::PriceConfig::GetPriceForLives(int lives) const {
  return {std::max(0, lives) * pricePerLife.cost, pricePerLife.currency};
}

const LivesPriceConfig::PriceConfig& LivesPriceConfig::GetPriceForLevelOrDefault(int levelIndex) const {
  auto found = std::ranges::find(priceConfigs, levelIndex, &PriceConfig::levelIndex);
  return found == priceConfigs.end() ? defaultConfig : *found;
}
