#include "game/economy/Economy.h"

#include "game/economy/EnergyControlConfig.h"
#include "game/economy/GiftsDefinitionDB.h"
#include "game/economy/PriceTables.h"

void RegisterEconomy() {
  Register<EnergyControlConfig>();
  Register<BoostersDB>();
  Register<PowerupsDB>();
  Register<BuyMovesPricesConfig>();
  Register<LivesPriceConfig>();
  Register<GiftsDefinitionDB>();
}
