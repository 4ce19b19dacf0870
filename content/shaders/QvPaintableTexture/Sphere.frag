// A puff of paint. It is soft from the middle when its hardness is near 0, but wherever it reaches it leaves enough to
// be counted (Count.frag): so the same spot again adds nothing to the count.
in vec3 place;
out vec4 result;
uniform vec4 _Position, _Color;
uniform float _BrushSize, _BrushHardness;

void main() {
  float away = distance(place, _Position.xyz);
  if (away >= _BrushSize) discard;
  result = vec4(_Color.rgb, 1) * max(1.0 - smoothstep(_BrushSize * _BrushHardness, _BrushSize, away), 10.0 / 255.0);
}
