// What everything costs that is bought for coins around a stage.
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

  std::vector<PowerupDefinition> powerups;  // in the order of their buttons

  FIELDS(powerups)

  const PowerupDefinition* Powerup(QvMatch3::PowerupType type) const { return FindForSale(powerups, type); }
};

// More moves, for a board that has run out of them. Each offer that is taken in a stage leads to the next.
class BuyMovesPricesConfig : public AssetSingleton<BuyMovesPricesConfig> {
 public:
  struct OfferConfig : QvMatch3::MovesOffer {
    SingleCurrencyPrice price;

    FIELDS_WITH(MovesOffer, price)
  };

  std::vector<OfferConfig> offers;  // one at least

  FIELDS(offers)

  const OfferConfig& GetOffer(int index) const;  // the last one for all beyond it
  const OfferConfig& GetOffer(const QvMatch3::StageState& state) const;
};

class LivesPriceConfig : public AssetSingleton<LivesPriceConfig> {
 public:
  struct PriceConfig {
    SingleCurrencyPrice pricePerLife;
    int levelIndex = 0;  // of the stage that it is for

    FIELDS(pricePerLife, levelIndex)

    SingleCurrencyPrice GetPriceForLives(int lives) const;  // nothing, when none is missing
  };

  std::vector<PriceConfig> priceConfigs;
  PriceConfig defaultConfig;  // for all other stages

  FIELDS(priceConfigs, defaultConfig)

  const PriceConfig& GetPriceForLevelOrDefault(int levelIndex) const;
};
