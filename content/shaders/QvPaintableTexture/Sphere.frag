// A puff of paint over what was there. It is soft from the middle when its hardness is near 0, but wherever it reaches
// it leaves enough to be counted (Count.frag): so the same spot again adds nothing to the count.
in vec3 place;
out vec4 result;
uniform vec4 _Position, _Color;
uniform float _BrushSize, _BrushHardness;
uniform sampler2D _Texture;  // the sheet before it

void main() {
  float away = distance(place, _Position.xyz);
  float share = 1.0 - smoothstep(_BrushSize * _BrushHardness, _BrushSize, away);
  if (away < _BrushSize) share = max(share, 10.0 / 255.0);
  result = mix(texelFetch(_Texture, ivec2(gl_FragCoord.xy), 0), _Color, share);
}
