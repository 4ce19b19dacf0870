// All products sold for money, in the order of the shop: coin packs, named bundles, special offers, and the
// gift packs of the dialogs. The publisher sells a product through the pay point whose code equals the
// product's id.
#pragma once

#include <vector>

#include "game/core/Singletons.h"
#include "game/match3/stages/BoosterConfig.h"
#include "game/profile/SingleCurrencyPrice.h"

class OffersDB : public AssetSingleton<OffersDB> {
 public:
  // One line of a product's contents. If several kinds are set, only one counts: the currency, or else the
  // boosters, or else the lives.
  struct OfferConfig {
    bool useBoosterType = false;
    QvMatch3::BoosterType boosterType = QvMatch3::BoosterType::BombBooster;
    int count = 0;  // the number of boosters
    bool usePrice = false;
    SingleCurrencyPrice price;  // the amount of currency that it contains, not its cost
    int unlimitedLifeTM = 0;    // hours of unlimited lives

    std::string Amount() const;  // as shown to players

    FIELDS(useBoosterType, boosterType, count, usePrice, price, unlimitedLifeTM)
  };

  struct OfferDefinition {
    std::string name;  // the title's text key is "OfferName/" + name; empty for a coin pack
    std::vector<OfferConfig> config;

    bool isNamedOffer() const { return !name.empty(); }

    FIELDS(name, config)
  };

  struct ProductDefinition {
    enum class ProductType : int { Consumable, Permanent };
    enum class GiftPack : int { None, Booster, Coins, UnlimitedLife };

    std::string editorName;  // for authors of content
    OfferDefinition offer;
    std::string productID;
    ProductType productType = ProductType::Consumable;
    std::string mocupPrice;                     // replaces the store's price during authoring
    bool active = false, activeInShop = false;  // listed in the shop if both are set
    bool prompt = false;                        // highlighted in the shop
    GiftPack giftPack = GiftPack::None;         // sold by a dialog, with a daily limit

    bool isConsumable() const { return productType == ProductType::Consumable; }

    // The product with the amounts that it would give right now: the first coin pack ever bought gives twice
    // its coins.
    ProductDefinition AsCredited() const;

    // Gives the product to the player. Only the backend calls this, once for each payment.
    void ConsumeProduct() const;

    // Gives the contents of an earlier payment again, on another device: this number of coins, and everything
    // else in the product.
    void ConsumeAgain(int coins) const;

    int coins() const;  // the coins that it contains

    FIELDS(editorName, offer, productID, productType, mocupPrice, active, activeInShop, prompt, giftPack)

   private:
    SingleCurrencyPrice* FindMoney();  // in the first line with a currency; may be null
    void Give() const;
  };

  std::vector<ProductDefinition> products;

  const ProductDefinition* GetProduct(const std::string& productId) const;  // may be null

  static bool IsFirstPackDoubled();  // true until the first one is bought

  FIELDS(products)
};
