// Paint runs two texels over the edges of the islands, so that no seam shows when the sheet is read smoothly.
uniform sampler2D _MainTex, _IlsandMap;
uniform vec4 _TexelSize;

vec4 Paint() {
  const vec2 ways[8] = vec2[](vec2(1, 0), vec2(0, 1), vec2(-1, 0), vec2(0, -1), vec2(1, 1), vec2(-1, 1), vec2(-1, -1),
                              vec2(1, -1));
  vec2 from = uv;
  for (int i = 0; i < 16 && texture(_IlsandMap, from).r < 0.5; ++i) {
    from = uv + ways[i % 8] * float(1 + i / 8) * _TexelSize.xy;
  }
  return texture(_MainTex, texture(_IlsandMap, from).r < 0.5 ? uv : from);
}
