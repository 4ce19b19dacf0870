// The way to the daily gifts, on a home. It has a mark until today's is taken.
#pragma once

#include "engine/scene/Object.h"
#include "game/Engine.h"

class DailyGiftsButton : public Component {
 public:
  Ref<Object> mark;

  void OnFrame() override;  // midnight may pass

  FIELDS(mark)
};
