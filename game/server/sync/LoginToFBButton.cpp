#include "game/server/sync/LoginToFBButton.h"

#include "engine/steps/Answer.h"
#include "game/core/QvDebug.h"
#include "game/core/QvUtil.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/server/QvServerConstants.h"
#include "game/server/sync/SignIn.h"
#include "game/server/sync/SyncGameScreen.h"
#include "game/shell/NavigationManager.h"
#include "game/shell/QvSoundSystem.h"

namespace {

// Shortens the id, because the full one gives access to the account.
std::string ForLog(const std::string& userId) {
  return userId.empty() ? "" : Concat(userId.substr(0, 3), "...");
}

}  // namespace

bool LoginToFBButton::IsOffered() {
  return QvServerConstants::instance()->hasServer() && QvFileIOCloudSync::instance()->hasServer() &&
         (QvFacebook::instance()->DoesAnswer() || QvAppleSignIn::instance()->isAvailable());
}

void LoginToFBButton::OnEnabled() {
  IsOffered() ? OnFrame() : QvUtil::Hide(this);
}

// The button stays while the signed-in player has no progress: the name may have been mistyped.
void LoginToFBButton::OnFrame() {
  if (isForNewcomers && SignIn::SignedIn().isThere() &&
      QvMatch3::Match3StagesDB::instance()->passedStages() > 0)
    QvUtil::Hide(this);
}

void LoginToFBButton::ButtonCallback_OnButtonPress() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  auto* dialog = QvAppleSignIn::instance()->isAvailable() ? FindScreen<LoginProviderDialog>() : nullptr;
  if (!dialog) return LoginTo(LoginProvider::FacebookLogin);
  dialog->Show({this, [this, dialog = Ref(dialog)](LoginProviderDialog::LoginResponse chosen) {
                  CloseScreen(dialog);
                  if (!chosen.isCancelled) LoginTo(chosen.loginProvider);
                }});
}

void LoginToFBButton::LoginTo(LoginProvider provider) {
  if (provider == LoginProvider::FacebookLogin) {
    if (!QvFacebook::instance()->IsInitialized()) return Log::Info("FACEBOOK NOT INITIALIZED");
    return QvFacebook::instance()->Login(
        {.onComplete = {this, &LoginToFBButton::OnFacebookAnswer}, .scope = "public_profile"});
  }
  if (!QvAppleSignIn::instance()->isAvailable()) return Log::Info("APPLE NOT AVAILABLE");
  QvAppleSignIn::instance()->SignIn({this, &LoginToFBButton::OnAppleAnswer});
}

void LoginToFBButton::OnFacebookAnswer(FBLoginResponse response) {
  QvDebug::DebugLog(Concat("Login Complete ", ForLog(response.user_id)));
  if (QvUtil::HasText(response.error)) Log::Info("FACEBOK ERROR: ", response.error);
  if (!QvUtil::HasText(response.user_id)) return;
  if (auto* screen = FindScreen<SyncGameScreen>()) screen->LoginToFacebook(response.user_id);
}

void LoginToFBButton::OnAppleAnswer(IAppleSignInProvider::SignInResponse response) {
  Log::Info("Cancelled: ", response.cancelled ? "True" : "False", ", UserId: ", ForLog(response.user_id),
            ", Error: ", response.error);
  if (QvUtil::HasText(response.error)) Log::Info("ERROR: ", response.error);
  if (!QvUtil::HasText(response.user_id)) return;
  if (auto* screen = FindScreen<SyncGameScreen>()) screen->LoginToApple(response.user_id);
}
