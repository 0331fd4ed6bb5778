// Screen-space ambient occlusion at a wide and a near radius.
#include "view"
#include "gbuffer"
#include "noise"
in vec2 uv;
out vec4 result;

float openness(GSample here, float radius, int points, float spin, float strength) {
  vec2 size = placeSize(radius, here.distance) * 0.5;
  float taken = 0.0, area = radius * radius;
  for (int i = 0; i < points; i++) {
    float part = (float(i) + 0.5) / float(points);
    float angle = part * 43.98 + spin;
    vec2 there = uv + vec2(cos(angle), sin(angle)) * part * size;
    vec3 offset = worldAt(there * 2.0 - 1.0, gDistance(there)) - here.at;
    float far = dot(offset, offset), above = dot(offset, here.face);
    float near = max(1.0 - far / area, 0.0);
    taken += near * near * max(above - 0.035 * radius, 0.0) * radius / (far + 0.06 * area);
  }
  return max(0.0, 1.0 - taken * strength / float(points));
}

void main() {
  GSample here = gSampleAt(uv);
  here.at += here.face * 0.01;
  float spin = pixelNoise() * 6.2831;
  result = vec4(openness(here, 1.8, WIDE_POINTS, spin, 1.9), openness(here, 0.45, NEAR_POINTS, spin + 1.0, 1.3), 0.0, 1.0);
}
