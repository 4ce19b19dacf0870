// The button that leads from a home to the list of all rooms or cars. Once the current one is finished and
// another one can be built, the icon hops to catch the player's eye, and a label names the next one. The
// button also preloads the pictures that are visible when the list opens.
#pragma once

#include "engine/draw/PictureSet.h"
#include "engine/scene/Animator.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"

class CardsButton : public Component {
 public:
  Ref<Animator> picture;
  Ref<Object> waiting;  // holds the label that names the next room or car
  Ref<Label> waitingLabel;

  void OnEnabled() override;

  FIELDS(picture, waiting, waitingLabel)

 private:
  PictureSet cards_;
};
