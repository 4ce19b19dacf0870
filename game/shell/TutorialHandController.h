// A hand that shows the player what to do. It appears at one place, moves to another and rests there. With
// repeat, it starts again until it is hidden. If both places are the same, it taps.
#pragma once

#include "engine/draw/Trail.h"
#include "engine/steps/Runner.h"
#include "engine/ui/Group.h"
#include "game/core/TutorialHandSettings.h"

class TutorialHandController : public Component {
 public:
  using Settings = QvMatch3::TutorialHandSettings;

  struct InitArguments {
    Vector3 startLocalPosition{0}, endLocalPosition{0};  // relative to the hand's parent
    bool repeat = false;
    Settings settings;
  };

  std::vector<Ref<Object>> widgetsToHide;  // hidden at the start, and not shown again
  Ref<Transform> handContainer;
  Ref<Trail> trail;
  Ref<Group> handAlpha;

  void Show(const InitArguments& arguments);
  void Hide();
  void FadeOut();

  const Settings& settngs() const { return initArguments.settings; }

  FIELDS(widgetsToHide, handContainer, trail, handAlpha)

 private:
  InitArguments initArguments;
  Runner animation{*this};

  Steps DoAnimation();
  Steps ScaleIn();
  Steps Move();
  Steps Rest();
  Steps Fade(float duration);
  Steps DoFadeOut();
};
