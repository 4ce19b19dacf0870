#include "game/match3/screens/GameScreenMenu.h"

#include "game/core/QvUtil.h"
#include "game/shell/QvSoundSystem.h"

namespace QvMatch3 {
namespace {

constexpr float apart = 0.15f;  // seconds between the background and the button on it

// Replaces the animation of one part of the menu by the opposite one.
void Turn(CurrencyPrefabAnimation& from, CurrencyPrefabAnimation& to, float delay) {
  from.Stop();
  to.Init();
  to.Play(delay, {});
}

}  // namespace

void GameScreenMenu::OnEnabled() {
  state_ = State::Closed;
  for (CurrencyPrefabAnimation* animation : {backgroundInAnimation.get(), backgroundOutAnimation.get(),
                                             exitButtonInAnimation.get(), exitButtonOutAnimation.get()})
    animation->Stop();
  backgroundInAnimation->Init();
  exitButtonInAnimation->Init();
  QvUtil::Hide(backgroundButton);
}

void GameScreenMenu::ButtonCallback_OnMenuButtonClicked() {
  const bool opens = state_ == State::Closed;
  opens ? Show() : Hide();
  state_ = opens ? State::Open : State::Closed;
  QvSoundSystem::Play(opens ? SFXType::ButtonPress : SFXType::CancelPress);
}

void GameScreenMenu::Show() {
  Turn(*backgroundOutAnimation, *backgroundInAnimation, 0);
  Turn(*exitButtonOutAnimation, *exitButtonInAnimation, apart);
  QvUtil::Show(backgroundButton);
}

void GameScreenMenu::Hide() {
  Turn(*backgroundInAnimation, *backgroundOutAnimation, apart);
  Turn(*exitButtonInAnimation, *exitButtonOutAnimation, 0);
  QvUtil::Hide(backgroundButton);
}

}  // namespace QvMatch3
