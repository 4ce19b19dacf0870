// Comes before the function Paint of a solid thing; Stuffed.glsl tells what that gets.
uniform sampler2D picture;
uniform vec3 lamp, eye;
uniform vec4 materialColor;
in highp vec3 spot, facing;
in highp vec2 uv;
in vec4 color;
in vec3 lit;
out vec4 result;
vec4 Paint();
void main() {
  result = Paint();
}
