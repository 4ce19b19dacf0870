// The number of lives, and how fast they regenerate. A life is worth a fixed number of energy points.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Assets.h"
#include "game/profile/SingleCurrencyPrice.h"

class EnergyControlConfig : public Asset {
 public:
  float maxEnergy = 50;  // with full lives
  int secondsToRefreshPoint = 30;
  int totalCoin = 5;  // the full number of lives; a life is also called a coin

  // The remaining fields are never read. They exist so that every configuration loads.
  enum class CardPrefabType : int32_t { EnergyDrinkPrefab, OfferPrefab, InAppPurchasePrefab };
  enum class TimeLimitation : int32_t { NotLimited, InstallTime, ExactTime };

  struct EnergyPackConfig {
    std::string packID;
    SingleCurrencyPrice price;
    int drinkCount = 0;
    std::string nameSuffix = "Drink", packStyle, packBckStyle, labelStyle;
    float packWidth = 0;
    CardPrefabType cardPrefabType = CardPrefabType::EnergyDrinkPrefab;
    std::string cueName, cueStyle;
    TimeLimitation timeLimitation = TimeLimitation::NotLimited;
    int durationInDays = 0;
    std::string datetimeWhenFirstAvailable;
    bool canBuyOneTime = false, showDealSticker = false;
    std::string dealStickerText, inAppName, centerText;

    FIELDS(packID, price, drinkCount, nameSuffix, packStyle, packBckStyle, labelStyle, packWidth,
           cardPrefabType, cueName, cueStyle, timeLimitation, durationInDays, datetimeWhenFirstAvailable,
           canBuyOneTime, showDealSticker, dealStickerText, inAppName, centerText)
  };
  struct EnergyPackBundle {
    std::string packName;
    std::vector<EnergyPackConfig> packs;

    FIELDS(packName, packs)
  };
  std::string energyNotificationsName = "Energy";
  SingleCurrencyPrice price, freePlay24hPrice;
  std::vector<EnergyPackBundle> energyPackBundles;

  static EnergyControlConfig* instance() { return Assets::Load<EnergyControlConfig>("EnergyControlConfig"); }

  int energyPointPerCoin() const;  // rounded down to whole points
  float CoinsToEnergy(int coins) const { return static_cast<float>(coins * energyPointPerCoin()); }

  FIELDS(energyNotificationsName, maxEnergy, secondsToRefreshPoint, totalCoin, price, freePlay24hPrice,
         energyPackBundles)
};
