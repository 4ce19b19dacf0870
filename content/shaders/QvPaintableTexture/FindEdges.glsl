// Adds to the map of the islands the way from each texel to the nearest texel of an island. Green and blue hold the
// steps to the right and up, from 0 (two steps back) to 1 (two ahead). This takes long, but is needed only once.
uniform sampler2D _IlsandMap;

vec4 Paint() {
  const ivec2 ways[8] = ivec2[](ivec2(1, 0), ivec2(0, 1), ivec2(-1, 0), ivec2(0, -1), ivec2(1, 1), ivec2(-1, 1), ivec2(-1, -1),
                                ivec2(1, -1));
  ivec2 at = ivec2(gl_FragCoord.xy), way = ivec2(0);
  float island = texelFetch(_IlsandMap, at, 0).r;
  for (int i = 0; i < 16 && texelFetch(_IlsandMap, at + way, 0).r < 0.5; ++i) way = ways[i % 8] * (1 + i / 8);
  return vec4(island, vec2(way + 2) / 4.0, 1);
}
