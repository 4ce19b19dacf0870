// Gives a few coins at every click.
#pragma once

#include "engine/base/FloatRange.h"
#include "game/spare/LoadingPanel.h"

class PlayButton : public Component {
 public:
  Ref<LoadingPanel> panel;  // never read
  QvMatch3::FloatRange coins;

  void OnClick();

  HANDLERS(OnClick)
  FIELDS(panel, coins)
};
