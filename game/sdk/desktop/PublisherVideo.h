// Our own rewarded video, which pays when it has been watched to the end. It shows the remaining time, and is
// independent of the game's time scale.
#pragma once

#include "game/sdk/desktop/PublisherPanel.h"

namespace Orvane::Desktop {

class PublisherVideo : public Component {
 public:
  Ref<PublisherPanel> panel;
  float duration = 6;  // seconds
  Ref<Label> countdown;
  Ref<Object> running, ended;  // shown until the end, and after it

  void OnEnabled() override;
  void OnFrame() override;

  FIELDS(panel, duration, countdown, running, ended)

 private:
  float left_ = 0;

  void ShowTime();
};

}  // namespace Orvane::Desktop
