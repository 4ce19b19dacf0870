// Puts a new part onto the car in the garage. Takes each step that the screen asks for, until the garage
// looks as before or the car is complete. The player is any object that can wait, tap and drag. Returns false
// if no step leads further.
#pragma once

#include "engine/scene/World.h"
#include "tests/support/Person.h"

constexpr engine::Vector2 floorOfGarage{540, 700};

template <class Player>
bool PutOnByHand(Player& player) {
  const auto shown = [](const char* path) -> engine::Object* {
    engine::Object* object = engine::World::Find(path);
    return object && object->active() ? object : nullptr;
  };
  const auto hands = [&](const char* what) {
    return Person::PlaceOf(*shown("Screens/AssembleCarScreen/Hands")->Find(what));
  };
  for (int steps = 0; steps < 200; ++steps) {
    if (shown("Screens/AssembleCarScreen/Play") || shown("Dialogs/WellDoneScreen")) return true;
    if (shown("Screens/AssembleCarScreen/Words/Hint")) {
      player.Wait(0.4);
      player.Drag(floorOfGarage, floorOfGarage);
    } else if (shown("Screens/AssembleCarScreen/Hands")) {
      player.Wait(0.8);
      player.Drag(hands("Source/Icon"), hands("Target"));
    } else if (auto* keep = shown("Screens/AssembleCarScreen/Colours/Keep")) {
      player.Wait(0.6);
      player.Tap(*keep);
    } else if (auto* finish = shown("Screens/AssembleCarScreen/Spray/Done/Finish")) {
      player.Wait(0.6);  // no spraying: the rest is painted by itself
      player.Tap(*finish);
      player.Wait(1);
    } else {  // otherwise there may be a nut to turn
      player.Press(floorOfGarage);
      player.Wait(1.1);
      player.Release(floorOfGarage);
      player.Frame();
    }
  }
  return false;
}
