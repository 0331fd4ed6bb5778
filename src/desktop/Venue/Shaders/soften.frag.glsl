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
  for (int i = -RADIUS; i <= RADIUS; i++) {
    vec2 there = clamp(uv + direction * float(i), direction * 0.5, 1.0 - direction * 0.5);
    vec3 face = texture(gNormal, gCoords(there)).xyz * 2.0 - 1.0;
    float distance = gDistance(there);
    float cosine = max(dot(face, here.face), 0.0), cubed = cosine * cosine * cosine;
    float alike = step(abs(distance - here.distance), 0.35) * cubed * cubed;
    float weight = exp(-1.8 * float(i * i) / float(RADIUS * RADIUS)) * alike + 1e-4;
    sum += texelFetch(shade, ivec2(gCoords(there) * vec2(textureSize(shade, 0))), 0).rg * weight;
    weights += weight;
  }
  result = vec4(sum / weights, 0.0, 1.0);
}
