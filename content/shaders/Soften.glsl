// Grey, blurred widely in one direction. Two of them make a round one.
uniform vec4 _Step;  // to the next texel

vec4 Paint() {
  float sum = 0.0, all = 0.0;
  for (float i = -8.0; i <= 8.0; i += 1.0) {
    float share = exp(-i * i / 28.0);
    sum += texture(picture, uv + _Step.xy * i).r * share;
    all += share;
  }
  return vec4(vec3(sum / all), 1);
}
