// A lost life: its heart falls out of the others. It keeps nobody waiting, and goes by itself.
#pragma once

#include "engine/scene/RectTransform.h"
#include "game/Engine.h"

class LostLife : public Component {
 public:
  Ref<RectTransform> place;   // of the heart that falls
  Ref<RectTransform> hearts;  // all of them, side by side

  void OnEnabled() override;  // the life is spent by then
  void End();                 // its animation calls it

  HANDLERS(End)
  FIELDS(place, hearts)
};
