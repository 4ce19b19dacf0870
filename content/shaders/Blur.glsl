// A soft blur in one direction, so wide that each point counts five texels. Two of them make a round one.
uniform vec4 _Step;  // to the next texel
uniform vec4 _Veil;  // laid over it

vec4 Paint() {
  const float apart = 1.182, side = 0.297, middle = 0.406;  // between two texels the filter takes a part of each
  vec2 way = _Step.xy * apart;
  vec3 soft = texture(picture, uv).rgb * middle + (texture(picture, uv - way).rgb + texture(picture, uv + way).rgb) * side;
  return vec4(mix(soft, _Veil.rgb, _Veil.a), 1.0);
}
