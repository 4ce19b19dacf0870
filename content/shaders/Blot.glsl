// A soft round shadow on the ground: uv goes from -1 to 1. Stuffed.glsl tells what a solid thing's shader gets.
vec4 Paint() {
  float near = 1.0 - dot(uv, uv);
  if (near <= 0.0) discard;
  float alpha = materialColor.a * near * sqrt(near);
  return vec4(materialColor.rgb * alpha, alpha);
}
