// Lights moving objects.
out vec4 result;
#ifdef PER_VERTEX
in vec4 light;

void main() { result = light; }
#else
#include "movinglight"
#include "noise"
in vec3 world;
in vec3 face;
in vec4 tint;
flat in int surface;
in float value;
flat in vec4 glow;
flat in vec3 lamps;
flat in vec3 lampDirection;

void main() {
  result = lightOf(world, normalize(face), surface, value, Instance(tint, glow, lamps, lampDirection), pixelNoise() * 6.2831);
}
#endif
