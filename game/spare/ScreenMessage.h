// A line of text that crosses the screen and then disappears.
#pragma once

#include "engine/scene/Animator.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"

class ScreenMessagePanel;

class ScreenMessage : public Component {
 public:
  Ref<Animator> animator;  // its clip calls OnAnimationEnd at the end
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
