// A home's button for the daily gifts. It shows a mark until today's gift is taken.
#pragma once

#include "engine/scene/Object.h"
#include "game/Engine.h"

class DailyGiftsButton : public Component {
 public:
  Ref<Object> mark;

  void OnFrame() override;  // checks each frame, because midnight may pass

  FIELDS(mark)
};
