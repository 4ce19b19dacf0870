#pragma once

enum class CurrencyType : int {
  coins,
  qvdollars,
  diamonds,  // the stars
};
