// A video of our own that pays whoever sees it to its end. It tells how long that is, and runs on whatever
// the game's time does.
#pragma once

#include "game/sdk/desktop/PublisherPanel.h"

namespace Orvane::Desktop {

class PublisherVideo : public Component {
 public:
  Ref<PublisherPanel> panel;
  float duration = 6;  // seconds
  Ref<Label> countdown;
  Ref<Object> running, ended;  // what is there until its end, and from then on

  void OnEnabled() override;
  void OnFrame() override;

  FIELDS(panel, duration, countdown, running, ended)

 private:
  float left_ = 0;

  void ShowTime();
};

}  // namespace Orvane::Desktop
