// Draws only the shape of a mesh, to mark the stencil.
vec4 Paint() {
  return vec4(1.0);
}
