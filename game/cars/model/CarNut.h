// A nut. Its long axis is y, from the tail to the head. It turns rotationsTillLength times while it moves by
// its own length.
#pragma once

#include "game/core/ComponentPool.h"

class CarNut : public Component {
 public:
  Ref<Transform> screwInTransform;  // the part that turns
  Ref<Transform> tailTransfrom, headTransfrom;
  float rotationsTillLength = 20;

  float nutSize() const;  // in the world

  void SetWay(Vector3 way);  // the direction in which its head points
  void SetRotateIn(Vector3 from, Vector3 to, float share);

  FIELDS(screwInTransform, tailTransfrom, headTransfrom, rotationsTillLength)
};

// The visible nuts, and the screwdriver that turns them. If the screwdriver is placed at a nut's position,
// its tip is at the nut's head.
struct CarNutsPool {
  ComponentPool nutComponents;
  Ref<Object> screwdriver;

  CarNut* NextNut() { return nutComponents.Next<CarNut>(true); }
  void Clear();
};
