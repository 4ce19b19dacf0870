// What the player can have and spend.
#pragma once

enum class CurrencyType : int {
  coins,
  qvdollars,
  diamonds,  // the stars
};
