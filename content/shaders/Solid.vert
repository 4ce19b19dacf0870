// A solid thing on its bones, which stand in the world.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 place;
layout(location = 3) in vec4 tint;
layout(location = 4) in vec4 joints;
layout(location = 5) in vec4 weights;
uniform mat4 bones[56];
uniform mat4 worldToScreen;
uniform sampler2D picture;
uniform vec3 lamp;
out highp vec3 spot, facing;
out highp vec2 uv;
out vec4 color;
out vec3 lit;

void main() {
  mat4 bone = bones[int(joints.x)];
  if (weights.x < 1.0) {
    bone = weights.x * bone + weights.y * bones[int(joints.y)] + weights.z * bones[int(joints.z)] +
           weights.w * bones[int(joints.w)];
  }
  vec4 world = bone * vec4(position, 1);
  gl_Position = worldToScreen * world;
  spot = world.xyz;
  facing = mat3(bone) * normal;
  uv = place;
  color = tint;
  // Looked up for each corner and not for each point, which costs a tenth more without graphics hardware. A
  // shader that doesn't ask for it pays nothing.
  float towards = dot(normalize(facing), lamp);
  lit = textureLod(picture, vec2(clamp(towards, 0.0, 1.0), place.y), 0.0).rgb;
}
