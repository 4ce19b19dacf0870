// The animation of a lost life: one heart falls out of the row. It doesn't block the game, and hides itself
// at the end.
#pragma once

#include "engine/scene/RectTransform.h"
#include "game/Engine.h"

class LostLife : public Component {
 public:
  Ref<RectTransform> place;   // of the falling heart
  Ref<RectTransform> hearts;  // the whole row

  void OnEnabled() override;  // called after the life was spent
  void End();                 // called by the animation

  HANDLERS(End)
  FIELDS(place, hearts)
};
