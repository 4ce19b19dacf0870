// What a drawable paints a picture of its own with, before it is drawn itself: the renderer's device, its
// shaders and the pictures that share a texture.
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
