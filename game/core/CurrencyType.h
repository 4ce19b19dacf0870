// The currencies that a player can own and spend.
#pragma once

enum class CurrencyType : int {
  coins,
  qvdollars,
  diamonds,  // the stars
};
