// Blurs the ambient occlusion along one axis without crossing surface edges.
#include "view"
#include "gbuffer"
in vec2 uv;
uniform sampler2D shade;
uniform vec2 direction; // one texel
out vec4 result;

void main() {
  GSample here = gSampleAt(uv);
  vec2 sum = vec2(0.0);
  float weights = 0.0;
  for (int i = -5; i <= 5; i++) {
    vec2 there = uv + direction * float(i);
    vec3 face = texture(gNormal, gCoords(there)).xyz * 2.0 - 1.0;
    float distance = gDistance(there);
    float alike = step(abs(distance - here.distance), 0.35) * pow(max(dot(face, here.face), 0.0), 6.0);
    float weight = exp(-float(i * i) / 14.0) * alike + 1e-4;
    sum += texture(shade, gCoords(there)).rg * weight;
    weights += weight;
  }
  result = vec4(sum / weights, 0.0, 1.0);
}
