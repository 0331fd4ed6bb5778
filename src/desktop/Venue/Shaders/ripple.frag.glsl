// Animates water by adding the difference between its current color and the one in the static layer.
#include "light"
#include "water"
#include "staticlayer"
in vec3 world;
in vec4 tint;
in float value;
uniform vec2 size;
uniform float time;
out vec4 result;

vec3 linearColor(float time) { return pow(waterColor(world, value, time) * tint.rgb, vec3(2.2)); }

void main() {
  vec2 uv = gl_FragCoord.xy / size;
  vec4 openness = readStatic(staticOpenness, uv);
  vec3 lamps = readStatic(staticLamps, uv).rgb;
  vec2 moving = readMovingShade(uv);
  result = vec4(shine(Surfel(linearColor(time) - linearColor(STATIC_TIME), openness.r * moving.r, openness.g * moving.g,
    openness.b, openness.a, lamps * lamps * 4.0, 0.0, 0.0)), 0.0);
}
