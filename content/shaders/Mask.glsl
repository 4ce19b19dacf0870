// Marks the stencil in the picture's shape: what is drawn after it with a stencil test shows only there.
vec4 Paint() {
  if (texture(picture, uv).a < 0.5) discard;
  return color;
}
