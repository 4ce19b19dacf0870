#include "game/match3/screens/PowerupsPanel.h"

#include "game/core/LineUp.h"
#include "game/match3/screens/GameScreen.h"

namespace QvMatch3 {

void PowerupsPanel::Init(GameScreen* screen) {
  gameScreen_ = screen;
  powerupsPool.Clear();
  powerups_.clear();
  for (const auto& powerup : PowerupsDB::instance()->powerups) {
    auto* button = powerupsPool.Next<PowerupsPanelPowerup>(true);
    if (!button) break;
    button->Init(powerup, *this);
    powerups_.push_back(button);
  }
  powerupsPool.HideNotUsed();
  LineUp(powerups_, Line::Column);
}

void PowerupsPanel::Refresh() {
  if (gameScreen_) Init(gameScreen_);
}

void PowerupsPanel::ReinitPowerups() {
  for (PowerupsPanelPowerup* button : powerups_) button->Init(*button->powerup(), *this);
}

void PowerupsPanel::ShowArrowsOnAvailablePowerups() {
  for (PowerupsPanelPowerup* button : powerups_) button->ShowArrow();
}

}  // namespace QvMatch3
