#include "game/spare/PlayButton.h"

#include "game/profile/QvPlayerSettings.h"

void PlayButton::OnClick() {
  int count = static_cast<int>(coins.Random(Random::Game()));
  QvPlayerSettings::instance()->walletManager().AddCurrency(CurrencyType::coins, count);
}
