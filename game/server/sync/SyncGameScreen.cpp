#include "game/server/sync/SyncGameScreen.h"

#include "engine/base/Clock.h"
#include "engine/steps/Answer.h"
#include "game/core/Localization.h"
#include "game/core/QvUtil.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/server/sync/QvSnapshotCloudSync.h"
#include "game/server/sync/SignIn.h"
#include "game/shell/Dialog.h"
#include "game/shell/QvSoundSystem.h"

using Orvane::Utils::Localization;

namespace {

const char* TextFor(const SignIn& signIn) {
  switch (signIn.outcome()) {
    case SignIn::Outcome::Success:
      return signIn.isNewAccount() ? "This account has no progress yet.\nFrom now on it keeps yours."
                                   : "Login success";
    case SignIn::Outcome::WillTryAgain:
      return "That did not work.\nThe game will try it again.";
    case SignIn::Outcome::OtherStays:
      return "That did not work.\nYou are signed in as before.";
  }
  return "";
}

}  // namespace

// Replaces the current action, and opens the screen if it isn't open yet.
void SyncGameScreen::Show(Steps what) {
  if (!object().active()) {
    shownFor_ = 0;
    QvUtil::Hide(look);
    OpenModal(this);
  }
  action.Start(std::move(what));
}

void SyncGameScreen::Close() {
  action.Stop();
  CloseScreen(this);
  std::exchange(onClosed_, nullptr)();
}

void SyncGameScreen::ButtonCallback_OnClose() {
  QvSoundSystem::Play(SFXType::CancelPress);
  Close();
}

void SyncGameScreen::OnFrame() {
  shownFor_ += Clock::UnscaledFrameTime();
  QvUtil::SetActive(look, shownFor_ >= shownAfter && IsTopScreen(this));
  action.Advance(Clock::UnscaledFrameTime());
}

void SyncGameScreen::SetFill(float part) {
  QvUtil::SetFill(fillImage, part);
}

void SyncGameScreen::SynchronizeNow(Callback<> onClosed) {
  onClosed_ = std::move(onClosed);
  Show(Synchronize());
}

Steps SyncGameScreen::Synchronize() {
  SetFill(0);
  if (auto* sync = QvSnapshotCloudSync::instance()) {
    auto& player = *QvPlayerSettings::instance();
    if (!player.canCloudSync()) {
      player.SetCanCloudSync(true);
    }
    sync->SynchronizeSurely();
    auto isBusy = [&] { return sync->isSynchronizationInProgress() || sync->isInConflict(); };
    for (float time = 0; isBusy() && time < longestSync; time += co_await NextFrame{})
      SetFill(time / longestSync);
    QvSnapshotCloudSync::StopSyncNeeded();
  }
  SetFill(1);
  Close();
}

void SyncGameScreen::SignIn(const Account& account) {
  if (!QvFileIOCloudSync::instance()->hasServer()) return;
  ::SignIn::instance()->Start(account);
  Show(ShowSignIn());
}

Steps SyncGameScreen::ShowSignIn() {
  const auto& signIn = *::SignIn::instance();
  for (; signIn.isRunning(); co_await NextFrame{}) SetFill(signIn.progress());
  SetFill(1);
  if (auto* dialog = Dialog::instance()) {
    Answer<bool> read;
    dialog->Show(Localization::GetTranslation(TextFor(signIn)), Localization::GetTranslation("OK"), read);
    co_await read;
    CloseScreen(dialog);
  }
  Close();
}
