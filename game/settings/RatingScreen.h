// Asks whether the player enjoys the game, and if so, to rate it. Open it like any other dialog; it always
// starts with the first question.
#pragma once

#include "engine/scene/Animator.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"
#include "game/core/VisualStyleSet.h"

class RatingScreen : public Component {
 public:
  struct ButtonState {
    bool isAccepted = false, isDone = false;
    float time = 0;  // seconds since the question appeared
  };

  std::vector<Ref<Object>> widgetsToHide;
  VisualStyleSet buttonStyle, clickToContinueStyle;
  Ref<Animator> mainAnimation;
  Ref<Label> mainlabel, yesLabel, noLabel;
  std::string inState;           // the animation's state for each question
  float minTimeBeforeClick = 0;  // seconds; earlier taps are ignored as accidental

  void OnEnabled() override;
  void OnFrame() override;

  void ButtonCallback_OnYes() { ButtonPress(true); }
  void ButtonCallback_OnNo() { ButtonPress(false); }

  HANDLERS(ButtonCallback_OnYes, ButtonCallback_OnNo)
  FIELDS(widgetsToHide, buttonStyle, clickToContinueStyle, mainAnimation, mainlabel, inState,
         minTimeBeforeClick, yesLabel, noLabel)

 private:
  ButtonState buttonState;

  Steps Ask();
  Steps WaitForTap();
  void Say(const std::string& text);
  void ShowYesNo(const std::string& yesText, const std::string& noText);
  void PlayInState();
  void ButtonPress(bool success);
  void End(bool isLike, bool isGoingToRate);
};
