// Prices of everything that is sold for coins before, during and after a stage.
#pragma once

#include <vector>

#include "game/core/Singletons.h"
#include "game/economy/ForSale.h"
#include "game/match3/play/Match3Game.h"

class BoostersDB : public AssetSingleton<BoostersDB> {
 public:
  using BoosterDefinition = ForSale<QvMatch3::BoosterType>;

  std::vector<BoosterDefinition> boosters;

  FIELDS(boosters)

  const BoosterDefinition* Booster(QvMatch3::BoosterType type) const { return FindForSale(boosters, type); }
};

class PowerupsDB : public AssetSingleton<PowerupsDB> {
 public:
  using PowerupDefinition = ForSale<QvMatch3::PowerupType>;

  std::vector<PowerupDefinition> powerups;  // in button order

  FIELDS(powerups)

  const PowerupDefinition* Powerup(QvMatch3::PowerupType type) const { return FindForSale(powerups, type); }
};

// Prices of extra moves, offered when a board has run out of them. Each purchase within a stage leads to the
// next offer.
class BuyMovesPricesConfig : public AssetSingleton<BuyMovesPricesConfig> {
 public:
  struct OfferConfig : QvMatch3::MovesOffer {
    SingleCurrencyPrice price;

    FIELDS_WITH(MovesOffer, price)
  };

  std::vector<OfferConfig> offers;  // at least one

  FIELDS(offers)

  const OfferConfig& GetOffer(int index) const;  // the last one if index is too large
  const OfferConfig& GetOffer(const QvMatch3::StageState& state) const;
};

class LivesPriceConfig : public AssetSingleton<LivesPriceConfig> {
 public:
  struct PriceConfig {
    SingleCurrencyPrice pricePerLife;
    int levelIndex = 0;  // the stage that this price applies to

    FIELDS(pricePerLife, levelIndex)

    SingleCurrencyPrice GetPriceForLives(int lives) const;  // 0 if lives isn't positive
  };

  std::vector<PriceConfig> priceConfigs;
  PriceConfig defaultConfig;  // for all other stages

  FIELDS(priceConfigs, defaultConfig)

  const PriceConfig& GetPriceForLevelOrDefault(int levelIndex) const;
};
