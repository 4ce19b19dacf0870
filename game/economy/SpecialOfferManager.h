// A bundle that is on sale for one day. The sale starts after a stage was won, or after two were lost, from
// the sixth stage on. Two offers alternate. Once the first has been bought, only the second remains.
//
// This class also counts the gift packs that the dialogs sell, because each of them has a daily limit.
//
// Everything is stored in the preferences. Times follow the player's own clock.
#pragma once

#include <string>

#include "game/economy/OffersDB.h"

class SpecialOfferManager : public SingletonInit<SpecialOfferManager> {
 public:
  int OfferType() const;  // 1 or 2
  std::string OfferProductId() const;
  std::string OfferMockProductId() const;  // a more expensive product, shown for comparison

  bool IsOffer1Purchased() const;
  bool IsOffer2Purchased() const;
  bool IsOfferEnabled() const;

  // The time left, such as "02:05:09". If the day is over, this call also ends the offer and switches to the
  // next one, so call it in every frame that shows the offer.
  std::string Timer();

  void OnGameWin(int stageIndex);
  void OnGameLost(int stageIndex);
  void EnableOffer();
  void ChangeOfferType();

  // Called by the backend for every credited product, not by the dialogs: they may be closed by then, or the
  // game restarted. An offer whose day ended during the payment counts as bought, too.
  void OnPurchased(const OffersDB::ProductDefinition& product);

  int GetBoosterGiftPurcharsed() const;  // bought today
  int GetCoinsGiftPurcharsed() const;
  int GetUnlimitedLifeGiftPurcharsed() const;
};
