// A shape, spread out over its texture.
layout(location = 0) in vec3 position;
layout(location = 3) in vec2 at;
uniform mat4 world;
out vec3 place;
out vec2 uv;

void main() {
  place = (world * vec4(position, 1)).xyz;
  uv = at;
  gl_Position = vec4(at * 2.0 - 1.0, 0, 1);
}
