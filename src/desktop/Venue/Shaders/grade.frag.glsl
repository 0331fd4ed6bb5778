// Tone mapping and color grading.
#include "view"
#include "noise"
in vec2 uv;
uniform sampler2D picture, depth, bloom;
uniform vec2 pictureSize;
uniform vec4 background;
uniform float exposure, bloomStrength, saturation, vignette;
out vec4 result;

// Leaves most colors unchanged and compresses only the brightest towards white.
vec3 shoulder(vec3 light) {
  float low = min(light.r, min(light.g, light.b));
  light -= 0.6 * (low < 0.08 ? low - 6.25 * low * low : 0.04);
  float peak = max(light.r, max(light.g, light.b));
  if (peak < 0.72) return light;
  float bent = 1.0 - 0.0784 / (peak + 0.28 - 0.72);
  return mix(light * bent / peak, vec3(bent), 1.0 - 1.0 / (0.15 * (peak - bent) + 1.0));
}

// The light at a texel, with outlines for moving objects: darkens the background next to them and softens their edge.
vec3 outlined(ivec2 at) {
  vec4 here = texelFetch(picture, at, 0);
#ifndef OUTLINES
  return here.rgb;
#endif
  vec4 sides[4];
  float differs = 0.0;
  for (int i = 0; i < 4; i++) {
    sides[i] = texelFetch(picture, at + SAMPLES * ivec2(i < 2 ? i * 2 - 1 : 0, i < 2 ? 0 : i * 2 - 5), 0);
    differs += abs(sides[i].a - here.a);
  }
  if (differs < 0.5) return here.rgb;
#if SAMPLES == 1
  here.rgb = mix(here.rgb, (sides[0].rgb + sides[1].rgb + sides[2].rgb + sides[3].rgb) * 0.25, 0.4);
#endif
  if (here.a > 0.5) return here.rgb;
  float distance = distanceOf(texelFetch(depth, at, 0).r), nearer = 0.0;
  for (int i = 0; i < 4; i++) {
    ivec2 side = at + SAMPLES * ivec2(i < 2 ? i * 2 - 1 : 0, i < 2 ? 0 : i * 2 - 5);
    if (sides[i].a > 0.5) nearer = max(nearer, distance - distanceOf(texelFetch(depth, side, 0).r));
  }
  return here.rgb * (1.0 - 0.50 * smoothstep(0.10, 0.30, nearer));
}

void main() {
  ivec2 first = ivec2(uv * pictureSize / float(SAMPLES)) * SAMPLES;
#ifdef BLOOM
  vec3 around = texture(bloom, uv).rgb * bloomStrength;
#else
  vec3 around = vec3(0.0);
#endif
  vec3 sum = vec3(0.0);
  float cover = 0.0;
  for (int i = 0; i < SAMPLES * SAMPLES; i++) {
    ivec2 at = first + ivec2(i % SAMPLES, i / SAMPLES);
    sum += pow(max(shoulder((outlined(at) + around) * exposure), vec3(0.0)), vec3(1.0 / 2.2));
    cover += texelFetch(depth, at, 0).r < 0.99999 ? 1.0 : 0.0;
  }
  vec3 color = sum / float(SAMPLES * SAMPLES);
  color = mix(vec3(dot(color, vec3(0.3, 0.59, 0.11))), color, saturation);
  color = mix(color, color * color * (3.0 - 2.0 * color), 0.16);
  vec2 corner = uv - 0.5;
  color *= 1.0 - dot(corner, corner) * vignette;
  color += (pixelNoise() - 0.5) / 255.0; // dithering against banding
  cover /= float(SAMPLES * SAMPLES);
  result = vec4(color * cover, cover) + vec4(background.rgb, 1.0) * background.a * (1.0 - cover);
}
