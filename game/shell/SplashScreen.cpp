#include "game/shell/SplashScreen.h"

#include "engine/base/Clock.h"
#include "game/core/QvUtil.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/FadesAway.h"
#include "game/shell/QvSoundSystem.h"

namespace {

constexpr float timeToFill = 3;     // seconds that the bar takes at least
constexpr float timeToShow = 2.7f;  // before there is a button, however fast the scene loads
constexpr float loaded = 0.9f;      // all but the activation

}  // namespace

void SplashScreen::OnEnabled() {
  animationEnumerator = Start();
  Steps::AdvanceField(animationEnumerator);
}

void SplashScreen::OnFrame() {
  Steps::AdvanceField(animationEnumerator);
}

void SplashScreen::SetProgress(float progress) {
  if (progressBarSlider) progressBarSlider->SetValue(progress);
}

Steps SplashScreen::Start() {
  SetProgress(0);
  QvUtil::Show(progressBarSlider);
  QvUtil::Hide(playBtn);
  co_await NextFrame{};

  QvSoundSystem::Play(QvSoundSystem::MusicType::MainMenuMusic);
  co_await NextFrame{};

  auto loading = World::LoadInBackground(sceneName);
  loading->allowActivation = false;
  // Who plays accepts them: the picture says so.
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;

  for (float elapsed = 0; !loading->done();) {
    elapsed += Clock::FrameTime();
    SetProgress(std::min(loading->progress(), elapsed / timeToFill));
    if (loading->allowActivation || loading->progress() < loaded || elapsed <= timeToShow) {
      co_await NextFrame{};
      continue;
    }
    QvUtil::Hide(progressBarSlider);
    QvUtil::Show(playBtn);
    while (!allowSceneActivation) co_await NextFrame{};
    QvSoundSystem::Play(SFXType::ButtonPress);
    co_await NextFrame{};
    loading->allowActivation = true;
    World::Keep(object());  // to fade away before the next scene, which is complete behind it
  }
  if (auto* look = object().Get<FadingLook>()) look->Leave();
}
