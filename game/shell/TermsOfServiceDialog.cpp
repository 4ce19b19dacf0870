#include "game/shell/TermsOfServiceDialog.h"

#include "game/shell/NavigationManager.h"
#include "game/shell/OwnPages.h"
#include "game/shell/QvSoundSystem.h"

namespace {

void Read(const std::string& page) {
  if (OwnPages::Open(page)) QvSoundSystem::Play(SFXType::ButtonPress);
}

}  // namespace

void TermsOfServiceDialog::Show(Callback<bool> complete) {
  onComplete = std::move(complete);
  OpenModal(this);
  QvSoundSystem::Play(SFXType::FlyIn);
}

void TermsOfServiceDialog::ButtonCallback_OnOK() {
  onComplete(true);
  QvSoundSystem::Play(SFXType::ButtonPress);
}

void TermsOfServiceDialog::ButtonCallback_OnCancel() {
  onComplete(false);
  QvSoundSystem::Play(SFXType::CancelPress);
}

void TermsOfServiceDialog::ButtonCallback_OnTermsOfService() {
  Read("terms-of-use");
}
void TermsOfServiceDialog::ButtonCallback_OnPrivacyPolicy() {
  Read("privacy-policy");
}
