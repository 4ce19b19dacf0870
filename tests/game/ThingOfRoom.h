// How a person buys a thing for the room: taps its button, and drags the star onto it.
#pragma once

#include "game/rooms/screens/DecorateRoomScreen.h"
#include "tests/support/Person.h"

namespace ThingOfRoom {

inline const std::string purchase = "Screens/DecorateRoomScreen/Purchase";

// Null while the button can't be tapped.
inline Object* Button(const std::string& thing) {
  for (auto* item :
       World::Find("Screens/DecorateRoomScreen/Things")->GetAllBelow<DecorateRoomSceneVisualItem>()) {
    const bool isIt = item->object().active() && item->visualObjectBehaviour &&
                      item->visualObjectBehaviour->object().name == thing;
    if (isIt && item->buyButtonContanier->object().active()) return &item->buyButtonContanier->object();
  }
  return nullptr;
}

inline void DragStar(Person& person) {
  const Object& target = *World::Find(purchase + "/Space/Target");
  person.Drag(person.PlaceOf(*World::Find(purchase + "/Space/Target/Source/Icon")),
              person.PlaceOf(target) + Vector2(80, 0));  // near is enough
}

}  // namespace ThingOfRoom
