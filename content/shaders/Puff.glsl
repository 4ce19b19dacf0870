// A tuft of paint: a ball that always faces the eye, in the body and the light of its colour.
uniform vec4 body, light;

vec4 Paint() {
  vec2 p = uv * 2.0 - 1.0;
  float r = dot(p, p), level = dot(vec3(p, sqrt(max(1.0 - r, 0.0))), vec3(-0.50, 0.62, 0.61));
  vec3 ball = mix(body.rgb, light.rgb, smoothstep(-0.6, 0.4, level));
  ball = mix(ball, vec3(1), smoothstep(0.4, 1.1, level) * 0.7);
  return vec4(ball, 1) * (smoothstep(1.0, 0.75, r) * 0.92 * color.a);
}
