// The way from a home to the list of all rooms, or cars. When this one is finished and another one waits, it
// beckons, and says which. It has the pictures ready that the list opens with.
#pragma once

#include "engine/draw/PictureSet.h"
#include "engine/scene/Animator.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"

class CardsButton : public Component {
 public:
  Ref<Animator> picture;
  Ref<Object> waiting;  // with the name
  Ref<Label> waitingLabel;

  void OnEnabled() override;

  FIELDS(picture, waiting, waitingLabel)

 private:
  PictureSet cards_;
};
