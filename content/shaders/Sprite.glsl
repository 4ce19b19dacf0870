// A shader is a function Paint: the colour of a point, multiplied by its alpha. Every shader gets
//
//   sampler2D picture        the drawable's texture
//   vec2 uv, uv1, uv2, uv3   the places given with the mesh; uv is the one in the picture
//   vec4 color               the mesh's colour with all tints, multiplied by its alpha
//
// The mesh's tone is laid over what it returns: no shader has to mind hue, saturation, brightness or glow.
//
// Its own uniforms are the properties that a material can set by name. What a material does not set is 0, or a
// white texture.

vec4 Paint() {
  return texture(picture, uv, -0.5) * color;  // pictures are drawn small a little crisper than by themselves
}
