// A bundle that is on sale for one day: after a stage that was won, or after two that were lost, from the
// sixth stage on. Two offers take turns; once the first has been bought, the second stays.
//
// It also counts the gift packs that the dialogs sell, since each of them has a limit for the day.
//
// All of this stands in the preferences, and times are on the player's own clock.
#pragma once

#include <string>

#include "game/economy/OffersDB.h"

class SpecialOfferManager : public SingletonInit<SpecialOfferManager> {
 public:
  int OfferType() const;  // 1 or 2
  std::string OfferProductId() const;
  std::string OfferMockProductId() const;  // a dearer one, to compare with

  bool IsOffer1Purchased() const;
  bool IsOffer2Purchased() const;
  bool IsOfferEnabled() const;

  // "02:05:09". A day that has run out ends the offer here, and the next one takes its turn: ask in every
  // frame that shows it.
  std::string Timer();

  void OnGameWin(int stageIndex);
  void OnGameLost(int stageIndex);
  void EnableOffer();
  void ChangeOfferType();

  // The backend tells it, with whatever was credited: a dialog may be closed by then, or the game have been
  // started anew. An offer that was paid while its day ran out counts as bought, too.
  void OnPurchased(const OffersDB::ProductDefinition& product);

  int GetBoosterGiftPurcharsed() const;  // today
  int GetCoinsGiftPurcharsed() const;
  int GetUnlimitedLifeGiftPurcharsed() const;
};
