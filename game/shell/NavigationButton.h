// A button that opens a screen by its name, or closes the one on top.
#pragma once

#include "engine/scene/Component.h"
#include "game/Engine.h"
#include "game/core/SFXType.h"

class NavigationButton : public Component {
 public:
  enum class ActionType : int { Push, PushModal, Pop };

  ActionType action = ActionType::Push;
  std::string screenName;
  SFXType pressSound = SFXType::ButtonPress;

  void OnClick();

  HANDLERS(OnClick)
  FIELDS(action, screenName, pressSound)
};
