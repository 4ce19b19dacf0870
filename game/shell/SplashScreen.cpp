#include "game/shell/SplashScreen.h"

#include "engine/app/Application.h"
#include "game/core/QvUtil.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/QvSoundSystem.h"

namespace {

constexpr float timeToFill = 3;     // minimum seconds to fill the bar
constexpr float timeToShow = 2.7f;  // minimum seconds until the button appears
constexpr float loaded = 0.9f;      // progress at which only the activation is missing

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
  // The splash tells players that they accept the terms by playing.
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
    World::Keep(object());  // fades out in front of the next scene, which is ready
    if (valley) World::Keep(valley->object());
  }
  if (loading->failed()) Application::Fail(Concat("its scene ", sceneName, " is missing or damaged"));
  for (FadingLook* look : {object().Get<FadingLook>(), valley.get()}) {
    if (look) look->Leave();
  }
  Object* arrival = World::Find(home);
  if (auto* animator = arrival ? arrival->Get<Animator>() : nullptr) animator->Play("ComingHome");
}
