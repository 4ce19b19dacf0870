// Coins that the player has won, but that aren't in the wallet yet. The debt is saved together with the win,
// and paid after the celebration. If the game is closed in between, it is paid when a home opens next.
//
// The debt is kept among the items that the player owns, so it follows the player to another device together
// with the win.
#pragma once

class OwedCoins {
 public:
  static void Add(int count);
  static void Pay();  // to the wallet, in one save
};
