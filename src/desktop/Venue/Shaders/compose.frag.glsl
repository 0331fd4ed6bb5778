// Lights the static layer for the current hour and applies the shadows of moving objects.
#include "view"
#include "light"
#include "staticlayer"
in vec2 uv;
out vec4 result;

void main() {
  float distance = readStatic(staticDistance, uv).r;
  gl_FragDepth = depthOf(distance);
  if (gl_FragDepth >= 0.99999) {
    result = vec4(0.0);
    return;
  }
  vec4 color = readStatic(staticColor, uv), openness = readStatic(staticOpenness, uv), lamps = readStatic(staticLamps, uv);
  vec2 moving = readMovingShade(uv);
  Surfel s;
  s.color = color.rgb * color.rgb;
  s.glow = color.a;
  s.sun = openness.r * moving.r;
  s.shade = openness.g * moving.g;
  s.up = openness.b;
  s.front = openness.a;
  s.lamps = lamps.rgb * lamps.rgb * 4.0 * moving.g;
  s.gleam = lamps.a;
  result = vec4(throughHaze(shine(s), distance), 0.0);
}
