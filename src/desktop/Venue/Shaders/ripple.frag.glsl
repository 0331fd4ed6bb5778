// Lets water move: adds what its colour differs now from the one that the still picture has.
#include "light"
#include "kinds"
#include "water"
in vec3 world;
in vec3 face;
in vec4 tint;
flat in int surface;
in float value;
uniform sampler2D stillOpenness, stillLamps, movingShade;
uniform vec4 stillPlace;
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
  vec4 openness = texture(stillOpenness, stillPlace.xy + uv * stillPlace.zw);
  vec3 lamps = texture(stillLamps, stillPlace.xy + uv * stillPlace.zw).rgb;
  vec2 moving = texture(movingShade, uv).rg;
  result = vec4(shine(Surfel(waterColor(time) - waterColor(STILL_TIME), openness.r * moving.r, openness.g * moving.g,
    openness.b, openness.a, lamps * lamps * 4.0, 0.0, 0.0)), 0.0);
}
