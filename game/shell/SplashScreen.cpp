#include "game/shell/SplashScreen.h"

#include "engine/app/Application.h"
#include "game/core/QvUtil.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/QvSoundSystem.h"

namespace {

constexpr float timeToFill = 3;     // seconds that the bar takes at least
constexpr float timeToShow = 2.7f;  // before there is a button, however fast the scene loads
constexpr float loaded = 0.9f;      // all but the activation

}  // namespace

void SplashScreen::OnEnabled() {
  animationEnumerator.Start(Start());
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
  float elapsed = co_await NextFrame{};

  auto loading = World::LoadInBackground(sceneName);
  loading->allowActivation = false;
  // Who plays accepts them: the picture says so.
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;

  for (; !loading->done(); elapsed += co_await NextFrame{}) {
    SetProgress(std::min(loading->progress(), elapsed / timeToFill));
    if (loading->allowActivation || loading->progress() < loaded || elapsed <= timeToShow) continue;
    QvUtil::Hide(progressBarSlider);
    QvUtil::Show(playBtn);
    while (!allowSceneActivation) co_await NextFrame{};
    QvSoundSystem::Play(SFXType::ButtonPress);
    co_await NextFrame{};
    loading->allowActivation = true;
    World::Keep(object());  // to leave before the eyes of the next scene, which is complete behind it
    if (valley) World::Keep(valley->object());
  }
  if (loading->failed()) Application::Fail(Concat("its scene ", sceneName, " is missing or damaged"));
  for (FadingLook* look : {object().Get<FadingLook>(), valley.get()}) {
    if (look) look->Leave();
  }
  Object* arrival = World::Find(home);
  if (auto* animator = arrival ? arrival->Get<Animator>() : nullptr) animator->Play("ComingHome");
}
