// Lights the static layer for the current hour and applies the shadows of moving objects.
#include "view"
#include "light"
in vec2 uv;
uniform sampler2D staticColor, staticOpenness, staticLamps, staticDistance, movingShade;
uniform vec4 staticRect; // offset and size of the view within the static layer
out vec4 result;

void main() {
  vec2 at = staticRect.xy + uv * staticRect.zw;
  float distance = texture(staticDistance, at).r;
  gl_FragDepth = depthOf(distance);
  if (gl_FragDepth >= 0.99999) {
    result = vec4(0.0);
    return;
  }
  vec4 color = texture(staticColor, at), openness = texture(staticOpenness, at), lamps = texture(staticLamps, at);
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
