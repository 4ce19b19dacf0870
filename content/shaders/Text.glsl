// Letters from their distance field: uv is the place in it, in texels. uv1.x says how far beyond the letter's edge the
// colour goes, and uv1.y how soft it ends, in texels too. See Glyphs.h for how far the field reaches.
vec4 Paint() {
  float inside = texture(picture, uv / vec2(textureSize(picture, 0))).r * 28.0 - 20.0;
  float pixel = length(vec2(dFdx(uv.x), dFdx(uv.y)));
  float covered = clamp((inside + uv1.x) / (pixel + uv1.y) + 0.5, 0.0, 1.0);
  return color * mix(covered, smoothstep(0.0, 1.0, covered), step(0.01, uv1.y));
}
