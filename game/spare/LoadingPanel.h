// Covers everything while the game loads.
#pragma once

#include "game/core/QvUtil.h"

class LoadingPanel : public Component {
 public:
  void Show(bool flag) { QvUtil::SetActive(this, flag); }
};
