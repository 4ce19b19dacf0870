// A stuffed body in the light of the rooms' pictures: the colour itself turns from shade to light towards the lamp.
// "picture" has a row for each material, from shade to light; uv.y is the row. A solid thing's shader gets
//
//   vec3 spot, facing        the point in the world, and the way out from there
//   vec3 lamp, eye           the way to the light, and where it is seen from
//   vec2 uv, vec4 color      the corners' own
//   vec3 lit                 the picture's colour there, if it has such rows
//   vec4 materialColor       the material's
vec4 Paint() {
  vec3 normal = normalize(facing), look = normalize(eye - spot);
  float towards = dot(normal, lamp);
  vec3 body = lit * lit;  // near enough to linear light
  vec3 light = vec3(0.62, 0.56, 0.62) * (0.80 + 0.20 * normal.y) +
               vec3(0.86, 0.70, 0.52) * smoothstep(-0.15, 1.0, towards);
  float shine = smoothstep(0.962, 0.985, dot(normal, normalize(lamp + look)));
  float aside = 1.0 - max(dot(normal, look), 0.0);
  float rim = aside * aside * aside * (0.5 + 0.5 * normal.y);
  vec3 sum = body * (light + 0.15 * rim) + 0.10 * shine;
  return vec4(sqrt(min(sum, 1.0)), 1.0);
}
