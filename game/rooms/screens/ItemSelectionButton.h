// Behind all buttons of the home: a touch there is one on the room.
#pragma once

#include "engine/ui/PointerEvents.h"
#include "game/Engine.h"

class ItemSelectionButton : public Component, public PointerDownHandler, public PointerClickHandler {
 public:
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent&) override {}
};
