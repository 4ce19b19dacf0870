// Draws into a texture at once, not with the next frame, so that it can be read back right after
// (RenderTexture::Read). The material says how: its shader, with its properties, and its blending. In a run
// without a screen nothing is drawn.
#pragma once

#include "engine/draw/RenderTexture.h"
#include "engine/model/Shape.h"

namespace engine {

// A part of a shape as it stands in the world, spread out over the whole texture: each point lies where its
// uv says. The shader is a file SHADER.frag, and gets
//
//   vec3 place  the point in the world
//   vec2 uv     the same as its place in the texture, from 0 to 1
void SpreadNow(RenderTexture& over, const Shape& shape, size_t part, const Material& material);

// All of the texture. The shader is one of those that draw pictures, SHADER.glsl.
void CoverNow(RenderTexture& texture, const Material& material);

}  // namespace engine
