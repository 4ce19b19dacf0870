#include "game/server/sync/LoginProviderDialog.h"

#include "game/shell/NavigationManager.h"
#include "game/shell/QvSoundSystem.h"

void LoginProviderDialog::Show(Callback<LoginResponse> complete) {
  onComplete = std::move(complete);
  OpenModal(this);
  QvSoundSystem::Play(SFXType::FlyIn);
}

void LoginProviderDialog::ButtonCallback_OnFacebookLogin() {
  onComplete({false, LoginProvider::FacebookLogin});
  QvSoundSystem::Play(SFXType::ButtonPress);
}

void LoginProviderDialog::ButtonCallback_OnAppleLogin() {
  onComplete({false, LoginProvider::AppleLogin});
  QvSoundSystem::Play(SFXType::ButtonPress);
}

void LoginProviderDialog::ButtonCallback_OnCancel() {
  onComplete({true, LoginProvider::FacebookLogin});
  QvSoundSystem::Play(SFXType::CancelPress);
}
