// A home's display of the next gift for passed stages. A tap shows how many stages are missing. Once the gift
// is due, a button appears, and a tap anywhere on the display opens the gift.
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
