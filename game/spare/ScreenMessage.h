// A line of text that crosses the screen and goes by itself.
#pragma once

#include "engine/scene/Animator.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"

class ScreenMessagePanel;

class ScreenMessage : public Component {
 public:
  Ref<Animator> animator;  // its clip ends with a call of OnAnimationEnd
  Ref<Label> text;
  Ref<ScreenMessagePanel> panel;

  void Init(ScreenMessagePanel* panel, const std::string& text);
  void Play();
  void OnAnimationEnd();

  HANDLERS(OnAnimationEnd)
  FIELDS(animator, text, panel)
};

class ScreenMessagePanel : public Component {
 public:
  Ref<ScreenMessage> message;

  void Play(const std::string& text);
  void OnAnimationEnd();

  FIELDS(message)
};
