// Paint runs two texels over the edges of the islands, so that no seam shows when the sheet is read smoothly.
uniform sampler2D _MainTex, _IlsandMap;

vec4 Paint() {
  ivec2 at = ivec2(gl_FragCoord.xy), way = ivec2(round(texelFetch(_IlsandMap, at, 0).gb * 4.0)) - 2;
  return texelFetch(_MainTex, at + way, 0);
}
