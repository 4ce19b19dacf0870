#include "game/economy/Economy.h"

#include "game/economy/EnergyControlConfig.h"
#include "game/economy/GiftsDefinitionDB.h"
#include "game/economy/InAppBackend.h"
#include "game/economy/PriceTables.h"
#include "game/shell/NavigationManager.h"

void RegisterEconomy() {
  Register<EnergyControlConfig>();
  Register<BoostersDB>();
  Register<PowerupsDB>();
  Register<BuyMovesPricesConfig>();
  Register<LivesPriceConfig>();
  Register<GiftsDefinitionDB>();
  Register<OffersDB>();
  QvMatch3::NavigationManager::LetStartInApp([] {
    if (auto* backend = InAppBackend::instance()) backend->Init();
  });
}
