// Comes before a function Paint; Sprite.glsl tells what that gets. TONED: some corner has a tone.
uniform sampler2D picture;
in highp vec2 uv, uv1, uv2, uv3;
in vec4 color;
in vec4 toning;
out vec4 result;
vec4 Paint();
void main() {
  result = Paint();
#ifdef TONED
  vec4 own = result;
  vec3 toned = own.rgb * toning.x + own.gbr * toning.y + own.brg * toning.z;
  result = vec4(min(toned, max(own.rgb, own.a)), own.a * toning.w);
#endif
}
