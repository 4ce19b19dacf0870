// Turns the tree of a model into a car. The names of its objects say what they are, in upper or lower case:
//
//   part/                  each child of the top
//     part_handle          the place of its button
//     part_spray           the body that is sprayed before the pieces appear (PaintTransformation.h)
//     piece/               each other child of a part
//       piece_nut1         a nut's place when it is screwed in
//       piece_look_variant one of the looks that the player chooses from
//       piece_handle       where a finger holds it
//       piece_variant_handle a handle for its looks, which the game doesn't use
//       piece_rotate       its z axis is the side that must face the player for the piece to be opened
//
// Data about the shape, such as offsets and axes, is noted on the model's nodes. Fields in the car's file
// replace it, one by one. Both use the model's axes: x grows to the car's left.
#pragma once

#include "game/cars/model/CarFile.h"
#include "game/cars/model/CarModel.h"

void CutCar(CarModel& car, const CarFile& file);
