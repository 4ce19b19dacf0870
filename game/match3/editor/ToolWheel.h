// A number on a control, which the mouse's wheel turns up and down.
#pragma once

#include "engine/base/Calls.h"
#include "engine/ui/PointerEvents.h"
#include "game/Engine.h"

namespace QvMatch3 {

class ToolWheel : public Component, public MouseHandler {
 public:
  CallList onTurn;  // gets the number of steps

  void OnWheel(const PointerEvent& event) override { onTurn.Run(static_cast<float>(event.wheel)); }

  FIELDS(onTurn)
};

}  // namespace QvMatch3
