// Finds out what is seen differently from one picture to the next, so that nothing else has to be painted.
//
// A picture is a row of shapes, from back to front. One that has the same corners as before, is drawn in the
// same way, and stands in the same order with the others that stayed, has not changed. Any other has: where
// it was, and where it is.
#pragma once

#include <functional>

#include "engine/draw/Batches.h"

namespace engine {

// All that decides how something is drawn, but for its corners: a row of bytes to compare.
std::string MannerOf(const Batches::Kind& kind);

// Calls back for each shape that differs, with the picture that it is in. Each batch must know its manner.
void CompareShapes(const Batches& before, const Batches& now,
                   const std::function<void(const Batches&, const Batches::Shape&)>& differs);

}  // namespace engine
