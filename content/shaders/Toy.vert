// A shape on the screen, or in a lamp's eyes. Its corners are those of ShapeVertex; all shaders of shapes are files as
// OpenGL has them, but for the version and the precision. What a picture gives them, beside the material's own
// properties by their names, is in ShapePainter.cpp.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 air;         // how much of the air a point sees: among all parts (r), alone (a)
layout(location = 3) in vec2 paintPlace;
uniform mat4 world, worldToScreen, worldToShadow;
uniform float together;                   // 1: the part sits among the others
out vec3 place, up;
out vec4 inShadow;
out vec2 uv;
out float open;

void main() {
  vec4 p = world * vec4(position, 1);
  place = p.xyz;
  up = mat3(world) * normal;
  uv = paintPlace;
  open = mix(air.a, air.r, together);
  inShadow = worldToShadow * (p + vec4(normalize(up) * 0.025, 0));  // a little off, or it would shade itself
  gl_Position = worldToScreen * p;
}
