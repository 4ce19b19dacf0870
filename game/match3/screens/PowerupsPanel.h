// The buttons of the powerups that a player can aim at the board, in the order of PowerupsDB.
#pragma once

#include "game/core/ComponentPool.h"
#include "game/match3/screens/PowerupsPanelPowerup.h"

namespace QvMatch3 {

class GameScreen;

class PowerupsPanel : public Component {
 public:
  ComponentPool powerupsPool;  // of PowerupsPanelPowerup
  Ref<RectTransform> container;

  void Init(GameScreen* screen);
  void Refresh();         // creates the buttons again, if Init was called before
  void ReinitPowerups();  // updates counts and looks, and hides the arrows
  void ShowArrowsOnAvailablePowerups();

  GameScreen* gameScreen() const { return gameScreen_; }
  const std::vector<PowerupsPanelPowerup*>& powerups() const { return powerups_; }

  void OnEnabled() override { Refresh(); }

  FIELDS(powerupsPool, container)

 private:
  Ref<GameScreen> gameScreen_;
  std::vector<PowerupsPanelPowerup*> powerups_;
};

}  // namespace QvMatch3
