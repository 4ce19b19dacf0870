// A shader is a function Paint: the colour of a point, multiplied by its alpha. Every shader gets
//
//   sampler2D picture        the drawable's texture
//   vec2 uv, uv1, uv2, uv3   the places given with the mesh; uv is the one in the picture
//   vec4 color               the mesh's colour with all tints, multiplied by its alpha
//
// The mesh's hue, saturation, brightness and glow are applied to the colour that it returns, so no shader has to.
//
// Its own uniforms are the properties that a material can set by name. What a material does not set is 0, or a
// white texture.

vec4 Paint() {
  return texture(picture, uv, -0.5) * color;  // makes pictures that are drawn small a little crisper
}
