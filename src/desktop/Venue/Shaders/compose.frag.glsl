// Lights the still picture for this moment, with the shadows of what moves on it.
#include "view"
#include "light"
in vec2 uv;
uniform sampler2D stillColor, stillOpenness, stillLamps, stillDistance, movingShade;
uniform vec4 stillPlace; // where this picture begins in the still one, and how much of that it takes
out vec4 result;

void main() {
  vec2 at = stillPlace.xy + uv * stillPlace.zw;
  float distance = texture(stillDistance, at).r;
  gl_FragDepth = depthOf(distance);
  if (gl_FragDepth >= 0.99999) {
    result = vec4(0.0);
    return;
  }
  vec4 color = texture(stillColor, at), openness = texture(stillOpenness, at), lamps = texture(stillLamps, at);
  vec2 moving = texture(movingShade, uv).rg;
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
