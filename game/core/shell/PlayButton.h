// Gives a few coins at every click.
#pragma once

#include "game/core/shell/LoadingPanel.h"
#include "game/match3/board/FloatRange.h"

class PlayButton : public Component {
 public:
  Ref<LoadingPanel> panel;  // not read
  QvMatch3::FloatRange coins;

  void OnClick();

  HANDLERS(OnClick)
  FIELDS(panel, coins)
};
