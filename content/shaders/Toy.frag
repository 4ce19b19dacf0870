// Sewn toys: a colour that turns from shade to light towards the lamp, one clean highlight, a soft shadow.
in vec3 place, up;
in vec4 inShadow;
in vec2 uv;
in float open;
out vec4 result;

uniform vec3 eye, lamp;            // the lamp hangs at the upper left of the picture, wherever the camera is
uniform float ground;              // 1: scenery, on which the soft shadow falls
uniform highp sampler2DShadow shadow;
uniform sampler2D contact;

// The material's own.
uniform vec4 materialColor, shade, light;  // its colour in the middle of the way from shade to light
uniform float shine, soft, mirror, velvet;
uniform float clear;              // 0, or the veil of a see-through thing
uniform sampler2D _LayerLerp;     // where it wears a coat (red), as far as the slider says; none: nowhere
uniform float _LayerLerpSlider;
uniform vec4 coatShade, coatBody, coatLight, coatFinish;  // finish: shine, soft, mirror, velvet

float Lit() {
  vec3 p = inShadow.xyz / inShadow.w * 0.5 + 0.5;
  if (p.x < 0.0 || p.y < 0.0 || p.x > 1.0 || p.y > 1.0) return 1.0;
  float texel = 5.0 / float(textureSize(shadow, 0).x), sum = 0.0;
  p.z -= 0.003;
  for (float i = 0.5; i < 8.0; i += 1.0)  // a disc
    sum += texture(shadow, p + vec3(sin(i * 2.4), cos(i * 2.4), 0) * sqrt(i / 8.0) * texel);
  return sum / 8.0;
}

vec3 Ramp(float x, vec3 low, vec3 middle, vec3 high) {
  return x < 0.60 ? mix(low, middle, smoothstep(0.08, 0.60, x)) : mix(middle, high, smoothstep(0.60, 1.02, x));
}

void main() {
  vec3 n = normalize(up), v = normalize(eye - place);
  vec3 low = shade.rgb, middle = materialColor.rgb, high = light.rgb;
  vec4 how = vec4(shine, soft, mirror, velvet);
  if (_LayerLerpSlider > 0.0) {
    float coat = smoothstep(0.04, 0.5, texture(_LayerLerp, uv).r) * _LayerLerpSlider;
    low = mix(low, coatShade.rgb, coat);
    middle = mix(middle, coatBody.rgb, coat);
    high = mix(high, coatLight.rgb, coat);
    how = mix(how, coatFinish, coat);
  }
  if (clear > 0.0) {
    n = faceforward(n, -v, n);
  } else if (!gl_FrontFacing) {  // the lining of a panel
    n = -n;
    low = vec3(0.17, 0.08, 0.21), middle = vec3(0.31, 0.17, 0.37), high = vec3(0.42, 0.26, 0.50);
    how = vec4(0, 1, 0, 0.3);
  }
  if (how.x < 0.0) {  // glows by itself
    result = vec4(Ramp(open * 1.1, low, middle, high), 1);
    return;
  }
  float toLamp = dot(n, lamp), lit = clear > 0.0 ? 1.0 : Lit();
  float facing = clamp(dot(n, v), 0.0, 1.0), rim = 1.0 - facing;
  float level = toLamp * 0.74 + 0.20 + 0.14 * n.y;  // the lamp is large and reaches around
  level = mix(min(level, 0.5) * 0.35 + 0.04, level, lit);
  level *= mix(0.35, 1.0, smoothstep(0.0, 0.8, open));
  vec3 color = Ramp(level, low, middle, high);

  // velvet catches light at the rim; the rim away from the lamp gets some colour back
  color += (high - color) * (how.w * rim * rim * 0.6);
  color += middle * (0.35 * rim * rim * rim * clamp(0.4 - toLamp, 0.0, 1.0));

  // the studio, mirrored: a bright ceiling that ends in a soft line above the dark lower walls
  vec3 r = reflect(-v, n);
  float ceiling = smoothstep(0.02, 0.34, r.y + 0.25 * dot(r, lamp));
  float mirrored = how.z * mix(0.22, 0.85, rim * rim * rim) * open;
  color = mix(color, mix(low * 0.9, mix(high, vec3(1.0, 0.96, 0.90), 0.35 + 0.5 * rim), ceiling), mirrored * mix(0.6, 1.0, ceiling) * lit);
  float spot = dot(normalize(v + lamp), n);
  float glint = smoothstep(mix(0.975, 0.70, how.y), mix(0.988, 1.05, how.y), spot) * how.x * lit;

  color *= mix(vec3(0.50, 0.32, 0.50), vec3(1), smoothstep(0.0, 0.7, open));
  if (ground > 0.0) {  // dark below what stands on it, pale behind that, deep in front
    color *= mix(vec3(1), vec3(0.30, 0.16, 0.34), texture(contact, place.xz / 7.0 + 0.5).r * 0.95);
    float away = -dot(place.xz, normalize(eye.xz));
    color = mix(color, vec3(0.55, 0.30, 0.47), 0.30 * smoothstep(1.5, 4.6, away));
    color *= mix(vec3(1), vec3(0.62, 0.48, 0.72), smoothstep(1.5, 5.5, -away));
  }
  color = mix(color, vec3(1), glint * 0.9);
  result = vec4(color, 1);
  if (clear > 0.0) result = vec4(color, 1) * clamp(clear + rim * rim * 0.7 + glint, 0.0, 1.0);
}
