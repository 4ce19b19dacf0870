// The next gift for passed stages, on a home: how near it is, said in words when it is tapped. Once it is
// there, it has a button, and a tap anywhere on it opens it.
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"

class GiftBoxDisplay : public Component {
 public:
  Ref<Transform> mainContainer;
  Ref<Label> countLabel;
  Ref<Image> fillSprite;
  Ref<Transform> buttonContainer;

  void Init();
  void ButtonCallback_OnClick();

  void OnEnabled() override { Init(); }

  HANDLERS(ButtonCallback_OnClick)
  FIELDS(mainContainer, countLabel, fillSprite, buttonContainer)
};
