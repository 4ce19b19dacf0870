// What analytics hears of a stage from its screen.
#pragma once

#include "game/economy/PriceTables.h"
#include "game/match3/stages/BoosterConfig.h"
#include "game/match3/stages/StageEvents.h"

namespace Analytics {

struct MovesBoughtEvent final : StageEvent {
  BuyMovesPricesConfig::OfferConfig offer;
};

struct BoosterUsedEvent final : StageEvent {  // one for each that comes to the board
  QvMatch3::BoosterConfig booster;
};

}  // namespace Analytics
