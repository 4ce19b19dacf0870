#include "game/shell/TermsOfServiceDialog.h"

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "game/core/ConfigBase.h"
#include "game/shell/NavigationManager.h"
#include "game/shell/QvSoundSystem.h"

namespace {

constexpr double timeToOpen = 3;  // seconds that a browser may take to show a page

struct OpenedPage {
  std::string path;
  double time = 0;
};
Static<OpenedPage> last;

// A page of the project's own: on its web site, or as a file that comes with the game. Whoever taps again
// while it opens does not want it twice.
void OpenPage(const std::string& path) {
  double now = Clock::RealTime();
  if (path == last->path && now - last->time < timeToOpen) return;
  *last = {path, now};
  const std::string& address = ConfigBase::instance()->pagesAddress;
  bool onTheWeb = address.find("://") != std::string::npos;
  Application::OpenPage(Concat(address, path, onTheWeb ? "" : "index.html"));
  QvSoundSystem::Play(SFXType::ButtonPress);
}

}  // namespace

void TermsOfServiceDialog::Show(Callback<bool> complete) {
  onComplete = std::move(complete);
  if (auto* nav = QvMatch3::NavigationManager::instance()) nav->Push(this, true);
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
  OpenPage("/terms-of-use/");
}
void TermsOfServiceDialog::ButtonCallback_OnPrivacyPolicy() {
  OpenPage("/privacy-policy/");
}
