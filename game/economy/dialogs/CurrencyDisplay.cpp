#include "game/economy/dialogs/CurrencyDisplay.h"

#include "game/core/QvUtil.h"

void CurrencyDisplay::Init(int64_t count) {
  particleCreator.DestroyCreatedObjects();
  DisplayCount(count);
}

void CurrencyDisplay::DisplayCount(int64_t count) {
  QvUtil::ChangeText(countLabel, count);
}

void CurrencyDisplay::ShowShineParticle() {
  particleCreator.CreateAndRunParticles("Shine", currencySymbol);
}
