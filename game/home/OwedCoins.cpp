#include "game/home/OwedCoins.h"

#include "engine/store/Preferences.h"
#include "game/Engine.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"

namespace {

constexpr const char* key = "coins_owed";

}  // namespace

void OwedCoins::Set(int count) {
  const SavedTogether group;
  Preferences::SetInt(key, count);
  Preferences::Save();
}

void OwedCoins::Pay() {
  const int count = Preferences::GetInt(key);
  if (count <= 0) return;
  const bool mayBePaid = Preferences::IsDoubtful(key);  // by a save that was lost, though the wallet has it
  const SavedTogether paid;
  Preferences::Delete(key);
  if (mayBePaid) return;
  QvPlayerSettings::instance()->walletManager().AddCurrency(CurrencyType::coins, count);
}
