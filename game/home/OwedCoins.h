// Coins of a stage that was won, until they are in the wallet. They are saved with the win itself, and paid
// when it has been celebrated; whoever leaves the game in between gets them when a home opens next.
//
// The note stands with all else that the player owns, so that it follows him to another device: with the win
// goes what was won.
#pragma once

class OwedCoins {
 public:
  static void Set(int count);
  static void Pay();  // to the wallet, in one save
};
