// Draws into a texture immediately, not with the next frame, so that it can be read back right after
// (RenderTexture::Read). The material supplies the shader, its properties and the blending. In a run without
// a screen nothing is drawn.
#pragma once

#include "engine/draw/RenderTexture.h"
#include "engine/model/Shape.h"

namespace engine {

// Draws a part of a shape unfolded over the whole texture: each point is drawn at its uv. The shader is a
// file SHADER.frag, and receives
//
//   vec3 place  the point in the world
//   vec2 uv     the same as its place in the texture, from 0 to 1
void SpreadNow(RenderTexture& over, const Shape& shape, size_t part, const Material& material);

// Fills the whole texture. The shader is one of those that draw pictures, SHADER.glsl.
void CoverNow(RenderTexture& texture, const Material& material);

}  // namespace engine
