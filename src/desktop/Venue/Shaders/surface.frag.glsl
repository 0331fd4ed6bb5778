// G-buffer pass: writes color, emission, normal and surface kind.
#include "kinds"
#include "water"
in vec3 world;
in vec3 face;
in vec4 tint;
flat in int surface;
in float value;
layout(location = 0) out vec4 colorOut;
layout(location = 1) out vec4 faceOut;

void main() {
  vec3 color = tint.rgb;
#ifdef WATER
  color *= waterColor(world, value, STATIC_TIME);
#else
  if (surface == GRASS) {
    float patches = sin(world.x * 0.55 + sin(world.z * 0.42) * 1.6) * sin(world.z * 0.61 + sin(world.x * 0.37) * 1.3);
    color *= 0.98 + 0.045 * smoothstep(-0.15, 0.15, patches);
  }
#endif
  colorOut = vec4(color, surface == GLOW ? value / 255.0 : 0.0);
  faceOut = vec4(normalize(face) * 0.5 + 0.5, float(surface) / 255.0);
}
