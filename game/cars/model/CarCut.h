// Makes a car of the tree of its model, by the names there, in whatever case:
//
//   part/                  each child of the top
//     part_handle          where its button hangs
//     part_spray           what is sprayed, before the pieces are seen (PaintTransformation.h)
//     piece/               each other child of a part
//       piece_nut1         a nut's place when it is in
//       piece_look_variant one of the looks that the player chooses from
//       piece_handle       where a finger holds it
//       piece_variant_handle one for its looks
//       piece_rotate       looks where the button for opening it faces
//
// What belongs to the shape, such as ways in and axes, was noted on the nodes; what stands in the car's file
// takes its place, field by field. Both speak of the model's axes: x grows to the car's left.
#pragma once

#include "game/cars/model/CarFile.h"
#include "game/cars/model/CarModel.h"

void CutCar(CarModel& car, const CarFile& file);
