// Animates water by adding the difference between its current color and the one in the static layer.
#include "light"
#include "kinds"
#include "water"
in vec3 world;
in vec3 face;
in vec4 tint;
flat in int surface;
in float value;
uniform sampler2D staticOpenness, staticLamps, movingShade;
uniform vec4 staticRect;
uniform vec2 size;
uniform float time;
out vec4 result;

vec3 waterColor(float time) {
  vec3 color = surface == POOL ? poolColor(world.xz, value / 16.0, time) : seaColor(world.xz, value / 16.0, time);
  return pow(color * tint.rgb, vec3(2.2));
}

void main() {
  if (surface != POOL && surface != SEA) discard;
  vec2 uv = gl_FragCoord.xy / size;
  vec4 openness = texture(staticOpenness, staticRect.xy + uv * staticRect.zw);
  vec3 lamps = texture(staticLamps, staticRect.xy + uv * staticRect.zw).rgb;
  vec2 moving = texture(movingShade, uv).rg;
  result = vec4(shine(Surfel(waterColor(time) - waterColor(STATIC_TIME), openness.r * moving.r, openness.g * moving.g,
    openness.b, openness.a, lamps * lamps * 4.0, 0.0, 0.0)), 0.0);
}
