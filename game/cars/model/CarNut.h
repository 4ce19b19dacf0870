// A nut: its long axis is y, from the tail to the head. It turns as it travels, so many times for each of its
// lengths.
#pragma once

#include "game/core/ComponentPool.h"

class CarNut : public Component {
 public:
  Ref<Transform> screwInTransform;  // what turns
  Ref<Transform> tailTransfrom, headTransfrom;
  float rotationsTillLength = 20;

  float nutSize() const;  // in the world

  void SetWay(Vector3 way);  // that its head looks
  void SetRotateIn(Vector3 from, Vector3 to, float share);

  FIELDS(screwInTransform, tailTransfrom, headTransfrom, rotationsTillLength)
};

// The nuts that are seen, and what turns them: its tip is at a nut's head when it stands in the same place.
struct CarNutsPool {
  ComponentPool nutComponents;
  Ref<Object> screwdriver;

  CarNut* NextNut() { return nutComponents.Next<CarNut>(true); }
  void Clear();
};
