// What a drawable needs to paint its own texture before it is drawn: the renderer's device, its shaders, and
// the pages of pictures that share a texture.
#pragma once

#include "engine/draw/PicturePages.h"
#include "engine/draw/Programs.h"

namespace engine {

struct Brushes {
  Device& device;
  Programs& programs;
  PicturePages& pages;
};

}  // namespace engine
