// The soft shadow below a character, which is its parent: on the floor, or on the cushion that it sits on.
#pragma once

#include "engine/model/Figure.h"
#include "game/Engine.h"

class CharacterShadow : public Component {
 public:
  // In metres. A character that stands higher than this sits.
  float leastSeat = 0.2f;
  float onFloor = 0.42f, onSeat = 0.27f;       // its radius
  Vector3 besideFeet{-0.07f, 0.004f, -0.05f};  // in the room: away from the light
  Vector3 belowSeated{0, 0.25f, -0.10f};       // as the character sees it

  static Model* Shape();  // 1 in radius

  void OnLateFrame() override;

  FIELDS(leastSeat, onFloor, onSeat, besideFeet, belowSeated)
};
