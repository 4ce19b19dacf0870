// Records exchanged between the game and the publisher. Texts that are missing there are empty here.
#pragma once

#include <string>

#include "game/Engine.h"

namespace Orvane::Api {

struct FailedEventArgs {
  int Code = 0;
  std::string Message;
};

struct Reward {
  std::string Type;  // for an exchange code: JSON that contains its award
  double Amount = 0;
};

// Something that the publisher sells for money. The game's products refer to it by its code.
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
