// Covers the screen behind all buttons of the home, and passes touches to the room.
#pragma once

#include "engine/ui/PointerEvents.h"
#include "game/Engine.h"

class ItemSelectionButton : public Component, public PointerDownHandler, public PointerClickHandler {
 public:
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent&) override {}
};
