// The tile of a named offer: its title, the coins in it, and below them rows of boosters.
//
// The lines are placed downwards from infoContainer's lower left corner, whatever their number.
#pragma once

#include "game/core/ComponentPool.h"
#include "game/economy/dialogs/ShopTile.h"

class CurrencyPurchaseDialogBigPrefab : public ShopTile {
 public:
  struct NamedVisualConfig {
    Ref<Object> image;
    std::string name;  // of the offer that has this look

    FIELDS(image, name)
  };

  std::vector<NamedVisualConfig> visualConfigs;
  Ref<Object> defaulVisualConfig;  // for all other names
  std::vector<Ref<Label>> ribbonLabels;

  Ref<RectTransform> infoContainer;
  Ref<RectTransform> economyPrefabContainer, powerupGroupPrefabContainer;  // as large as a line, and a row
  ComponentPool economyPrefabsPool, powerupPrefabsPool, powerupGroupPrefabPool;
  Ref<RectTransform> powerupContainer, economyContainer;  // the lower and the upper part of the tile
  Vector2 offset{0};                                      // added after each line
  int powerupsPerRow = 2;

  void Init(const OffersDB::ProductDefinition& offered) override;

  void ButtonCallback_OnBuyButtonClicked() { Press(); }

  HANDLERS(ButtonCallback_OnBuyButtonClicked)
  FIELDS(onlyForShow, visualConfigs, defaulVisualConfig, ribbonLabels, infoContainer, economyPrefabContainer,
         powerupGroupPrefabContainer, economyPrefabsPool, powerupPrefabsPool, powerupGroupPrefabPool,
         powerupContainer, economyContainer, offset, powerupsPerRow, screen, priceLabel, animationIn,
         animationOut, clickAnimation, promptImage)

 private:
  void ShowLook(const std::string& name);
  void ShowContents();
  void SplitBands(const std::vector<Ref<RectTransform>>& currencyLines);
};
