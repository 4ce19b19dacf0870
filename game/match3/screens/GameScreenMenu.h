// The small menu beside the goals. Its button shows and hides the sound switches and the way home.
#pragma once

#include "engine/scene/Object.h"
#include "game/shell/CurrencyPrefabAnimation.h"

namespace QvMatch3 {

class GameScreenMenu : public Component {
 public:
  enum class State { Open, Closed };

  Ref<CurrencyPrefabAnimation> backgroundInAnimation, backgroundOutAnimation;
  Ref<CurrencyPrefabAnimation> exitButtonInAnimation, exitButtonOutAnimation;
  Ref<RectTransform> backgroundButton;  // catches a touch beside the menu, which closes it

  void Show();
  void Hide();
  void ButtonCallback_OnMenuButtonClicked();
  bool isOpen() const { return state_ == State::Open; }

  void OnEnabled() override;

  HANDLERS(ButtonCallback_OnMenuButtonClicked)
  FIELDS(backgroundInAnimation, backgroundOutAnimation, exitButtonInAnimation, exitButtonOutAnimation,
         backgroundButton)

 private:
  State state_ = State::Closed;
};

}  // namespace QvMatch3
