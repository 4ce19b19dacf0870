#include "game/economy/dialogs/FreeCoinsDialog.h"

#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/AdsController.h"
#include "game/shell/QvSoundSystem.h"

void FreeCoinsDialog::Show(Callback<> onHide, bool isModal) {
  onHide_ = std::move(onHide);
  isModal ? OpenModal(this) : OpenScreen(this);
  QvSoundSystem::Play(SFXType::FlyIn);
}

void FreeCoinsDialog::Hide() {
  std::exchange(onHide_, {})();
  CloseScreen(this);
}

void FreeCoinsDialog::ButtonCallback_OnWatchVideo() {
  Orvane::Utils::AdsController::ShowRewardVideo([coins = coinsEarn, dialog = Ref(this)](int) {
    QvPlayerSettings::instance()->walletManager().AddCurrency(CurrencyType::coins, coins);
    QvSoundSystem::Play(SFXType::ButtonPress);
    if (dialog && dialog->object().active()) dialog->Hide();
  });
}

void FreeCoinsDialog::ButtonCallback_OnHide() {
  Hide();
  QvSoundSystem::Play(SFXType::CancelPress);
}
