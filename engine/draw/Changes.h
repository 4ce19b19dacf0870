// Finds what differs between one frame and the next, so that nothing else has to be painted.
//
// A frame is a list of shapes, from back to front. A shape has not changed if it has the same vertices as
// before, is drawn in the same way, and is in the same order with the other unchanged shapes. Any other shape
// is a change, both where it was and where it is now.
#pragma once

#include <functional>

#include "engine/draw/Batches.h"

namespace engine {

// Everything that decides how a batch is drawn, except its vertices, as bytes for a comparison.
std::string MannerOf(const Batches::Kind& kind);

// Calls differs for each changed shape, with the frame that contains it. Each batch must have its manner.
void CompareShapes(const Batches& before, const Batches& now,
                   const std::function<void(const Batches&, const Batches::Shape&)>& differs);

}  // namespace engine
