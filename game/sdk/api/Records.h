// What passes between the game and the publisher. A text that is missing there is empty here.
#pragma once

#include <string>

#include "game/Engine.h"

namespace Orvane::Api {

struct FailedEventArgs {
  int Code = 0;
  std::string Message;
};

struct Reward {
  std::string Type;  // of an exchange code: the JSON text that tells what it is worth
  double Amount = 0;
};

// Something to buy for money. The game's products find theirs by the code.
struct PayPoint {
  int id = 0;
  std::string code, name;
  int price = 0;  // in hundredths
  std::string desc, isoCurrencyCode;
  float localizedPrice = 0;
  std::string localizedPriceString, localizedName, localizedDesc;

  std::string ToJsonString() const;
};

enum class AdPosition : int {
  NONE = -1,
  Top,
  Bottom,
  TopLeft,
  TopRight,
  BottomLeft,
  BottomRight,
  Center,
  LeftCenter,
  RightCenter,
  TopCenter,
  BottomCenter
};

}  // namespace Orvane::Api
