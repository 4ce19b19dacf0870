// The corners of a Mesh, for every shader with a function Paint. Those of a Solid have Solid.vert.
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 tint;
layout(location = 2) in vec2 place;
layout(location = 3) in vec2 place1;
layout(location = 4) in vec2 place2;
layout(location = 5) in vec2 place3;
layout(location = 6) in vec3 tone;  // see Tone in Mesh.h
layout(location = 7) in float glow;
uniform mat4 worldToScreen;
uniform vec4 materialColor;
uniform vec4 pictureArea;  // scale and offset
out highp vec2 uv, uv1, uv2, uv3;
out vec4 color;
out vec4 toning;

// Turning hues, taking colour away and brightening all mix a colour's parts in the same way for each part. So
// three numbers are enough: how much of itself, of the next and of the one after that it gets.
vec3 Toning() {
  float angle = tone.x * 3.14159265 / 128.0, colorful = 1.0 + tone.y / 64.0, bright = 1.0 + tone.z / 64.0;
  float across = sin(angle) / sqrt(3.0), along = (1.0 - cos(angle)) / 3.0;
  vec3 parts = vec3(1.0 - 2.0 * along, along - across, along + across);
  parts = (parts * colorful + (1.0 - colorful) / 3.0) * bright;
  float over = max(bright - 1.0, 0.0);  // a full colour can only get brighter towards white
  return parts + over * over / 3.0;
}

void main() {
  gl_Position = worldToScreen * vec4(position, 1);
  uv = place * pictureArea.xy + pictureArea.zw;
  uv1 = place1;
  uv2 = place2;
  uv3 = place3;
  color = tint * materialColor;
  color.rgb *= color.a;
  toning = vec4(Toning(), 1.0 - glow);
}
