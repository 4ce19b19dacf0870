#include "game/economy/dialogs/LostLife.h"

#include "game/core/QvUtil.h"
#include "game/economy/EnergyControlConfig.h"
#include "game/economy/EnergyManager.h"

void LostLife::OnEnabled() {
  if (!place || !hearts) return;
  const int count = EnergyControlConfig::instance()->totalCoin;
  const int lost = std::clamp(EnergyManager::instance()->ownedPlayCoins(), 0, count - 1);
  const float apart = hearts->rect().width / static_cast<float>(count);
  place->SetOffset({apart * (static_cast<float>(lost) - static_cast<float>(count - 1) / 2), place->offset.y});
}

void LostLife::End() {
  QvUtil::Hide(this);
}
