// A price in one currency.
#pragma once

#include "engine/base/Fields.h"
#include "game/Engine.h"
#include "game/core/CurrencyType.h"

struct SingleCurrencyPrice {
  int cost = 0;
  CurrencyType currency = CurrencyType::coins;

  FIELDS(cost, currency)
};
