// Everything that is sold for money, in the order of the shop: coin packs, bundles with a name, special
// offers, and the gift packs of the dialogs. The publisher sells a product by the pay point whose code is its
// id.
#pragma once

#include <vector>

#include "game/core/Singletons.h"
#include "game/match3/stages/BoosterConfig.h"
#include "game/profile/SingleCurrencyPrice.h"

class OffersDB : public AssetSingleton<OffersDB> {
 public:
  // A line of what one gets: a price before boosters, and those before lives.
  struct OfferConfig {
    bool useBoosterType = false;
    QvMatch3::BoosterType boosterType = QvMatch3::BoosterType::BombBooster;
    int count = 0;  // of those boosters
    bool usePrice = false;
    SingleCurrencyPrice price;  // not what it costs: so much of that currency
    int unlimitedLifeTM = 0;    // hours of unlimited lives

    std::string Amount() const;  // as players read it: "2500", "x3", "1hr"

    FIELDS(useBoosterType, boosterType, count, usePrice, price, unlimitedLifeTM)
  };

  struct OfferDefinition {
    std::string name;  // its title is the text "OfferName/" with it; a coin pack has none
    std::vector<OfferConfig> config;

    bool isNamedOffer() const { return !name.empty(); }

    FIELDS(name, config)
  };

  struct ProductDefinition {
    enum class ProductType : int { Consumable, Permanent };
    enum class GiftPack : int { None, Booster, Coins, UnlimitedLife };

    std::string editorName;  // for the authors
    OfferDefinition offer;
    std::string productID;
    ProductType productType = ProductType::Consumable;
    std::string mocupPrice;                     // stands for the store's while the content is authored
    bool active = false, activeInShop = false;  // the shop lists it when both are set
    bool prompt = false;                        // it is highlighted there
    GiftPack giftPack = GiftPack::None;         // of a dialog that sells only so many a day

    bool isConsumable() const { return productType == ProductType::Consumable; }

    // With all that it brings right now: the first coin pack that is ever bought has twice its coins.
    ProductDefinition AsCredited() const;

    // It is the player's now. Only the backend calls this, once for each payment.
    void ConsumeProduct() const;

    // Once more what a payment has brought already, on another device: so many coins, and all else.
    void ConsumeAgain(int coins) const;

    int coins() const;  // that are in it

    FIELDS(editorName, offer, productID, productType, mocupPrice, active, activeInShop, prompt, giftPack)

   private:
    SingleCurrencyPrice* FindMoney();  // of its first line that has some, or none
    void Give() const;
  };

  std::vector<ProductDefinition> products;

  const ProductDefinition* GetProduct(const std::string& productId) const;  // the first one, or none

  static bool IsFirstPackDoubled();  // none was bought yet

  FIELDS(products)
};
