#include "game/server/sync/TrialSignIn.h"

#include "engine/base/Unicode.h"
#include "game/shell/NavigationManager.h"
#include "game/shell/QvSoundSystem.h"

void TrialProvider::Login(const FBLoginParams& how) {
  if (auto* panel = FindScreen<TrialSignIn>()) panel->Show(how.onComplete);
}

void TrialSignIn::Show(Callback<FBLoginResponse> onComplete) {
  onComplete_ = std::move(onComplete);
  OpenModal(this);
  QvSoundSystem::Play(SFXType::FlyIn);
  field->SetText("");
  field->Enter();
}

void TrialSignIn::Answer(const FBLoginResponse& response) {
  CloseScreen(this);
  std::exchange(onComplete_, nullptr)(response);
}

void TrialSignIn::ButtonCallback_OnSignIn() {
  const std::string name = Trimmed(field->text);
  if (name.empty()) return QvSoundSystem::Play(SFXType::ButtonFail);
  QvSoundSystem::Play(SFXType::ButtonPress);
  Answer({.user_id = name});
}

void TrialSignIn::ButtonCallback_OnCancel() {
  QvSoundSystem::Play(SFXType::CancelPress);
  Answer({.error = "cancelled"});
}
