// Only its shape counts, as where a stencil is marked.
vec4 Paint() {
  return vec4(1.0);
}
