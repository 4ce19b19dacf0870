// The analytics events that a stage's screen sends.
#pragma once

#include "game/economy/PriceTables.h"
#include "game/match3/stages/BoosterConfig.h"
#include "game/match3/stages/StageEvents.h"

namespace Analytics {

struct MovesBoughtEvent final : StageEvent {
  BuyMovesPricesConfig::OfferConfig offer;
};

struct BoosterUsedEvent final : StageEvent {  // one for each booster that is placed on the board
  QvMatch3::BoosterConfig booster;
};

}  // namespace Analytics
