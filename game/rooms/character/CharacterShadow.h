// The soft shadow below a character, on the floor or on the seat. The character is its parent.
#pragma once

#include "engine/model/Figure.h"
#include "game/Engine.h"

class CharacterShadow : public Component {
 public:
  // In metres. A character that is higher than this is sitting.
  float leastSeat = 0.2f;
  float onFloor = 0.42f, onSeat = 0.27f;       // its radius
  Vector3 besideFeet{-0.07f, 0.004f, -0.05f};  // in the room: away from the light
  Vector3 belowSeated{0, 0.25f, -0.10f};       // in the character's own space

  static Model* Shape();  // a disc with radius 1

  void OnLateFrame() override;

  FIELDS(leastSeat, onFloor, onSeat, besideFeet, belowSeated)
};
