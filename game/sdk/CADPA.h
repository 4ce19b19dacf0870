// The button that shows the game's age rating, if the publisher wants one, and the panel that explains it.
#pragma once

#include "engine/scene/RectTransform.h"
#include "game/Engine.h"

class CADPA : public Component {
 public:
  Ref<RectTransform> cadpaBtn, cadpaPanel;

  void OnStarted() override;
  void OnFrame() override;

  void OnOpenBtnClick();
  void OnCCloseBtnClick();

  HANDLERS(OnOpenBtnClick, OnCCloseBtnClick)
  FIELDS(cadpaBtn, cadpaPanel)

 private:
  void ShowButton();
};
