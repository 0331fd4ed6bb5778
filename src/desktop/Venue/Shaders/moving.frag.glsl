// Lights what moves right away.
#include "view"
#include "light"
#include "noise"
#include "kinds"
#include "sunshadow"
in vec3 world;
in vec3 face;
in vec4 tint;
flat in int surface;
in float value;
flat in vec4 glow;
flat in vec3 lamps;
flat in vec3 lampWay;
uniform sampler2D movingShadow;
uniform vec3 toViewer;
out vec4 result;

void main() {
  vec3 normal = normalize(face);
  Surfel s;
  s.color = pow(tint.rgb, vec3(2.2));
  s.sun = facing(surface, dot(normal, sunWay));
  if (s.sun > 0.0) {
    vec3 place = sunPlace(world, normal);
    float turn = pixelNoise() * 6.2831;
    s.sun *= min(sunThrough(stillShadow, place, SEARCH_POINTS, BLUR_POINTS, turn), sunThrough(movingShadow, place, SEARCH_POINTS, BLUR_POINTS, turn));
  }
  s.up = normal.y * 0.5 + 0.5;
  s.shade = 0.75 + 0.25 * s.up;
  s.front = max(0.0, dot(normal, normalize(vec3(toViewer.x, 0.1, toViewer.z))));
  s.lamps = lamps * max(0.0, dot(normal, lampWay) * 0.60 + 0.42) * s.shade;
  s.glow = surface == GLOW ? value / 255.0 : 0.0;
  float across = pow(1.0 - max(dot(normal, toViewer), 0.0), 3.0);
  s.gleam = surface == GLOSSY ? s.sun * pow(max(dot(normal, normalize(toViewer + sunWay)), 0.0), 60.0) * 0.35 + across * 0.12 : 0.0;
  vec3 light = shine(s) + glow.rgb * (0.3 + 0.7 * s.color);
  if (surface == SKIN) light += skyLight * across * (s.color * 0.9 + 0.05);
  result = vec4(throughHaze(light, dot(world - viewEye, viewForward)), tint.a);
}
