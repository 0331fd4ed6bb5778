// Lights a point of a moving thing right away: for each pixel, or only for each corner where that has to do.
#include "view"
#include "light"
#include "kinds"
#include "sunshadow"
uniform sampler2D movingShadow;
uniform vec3 toViewer;

struct Wear {
  vec4 tint;
  vec4 glow;    // light that the thing gives by itself, and its opacity
  vec3 lamps;   // light of lamps where it is
  vec3 lampWay; // and where most of it comes from
};

vec4 lightOf(vec3 at, vec3 normal, int surface, float value, Wear wear, float turn) {
  Surfel s;
  s.color = pow(wear.tint.rgb, vec3(2.2));
  s.sun = facing(surface, dot(normal, sunWay));
  if (s.sun > 0.0) {
    vec3 place = sunPlace(at, normal);
#ifdef BY_CORNER
    s.sun *= sunAt(stillShadow, place);
#else
    s.sun *= sunThrough(stillShadow, place, SEARCH_POINTS, BLUR_POINTS, turn, 0, 1);
    s.sun *= sunThrough(movingShadow, place, SEARCH_POINTS, BLUR_POINTS, turn, 0, 1);
#endif
  }
  s.up = normal.y * 0.5 + 0.5;
  s.shade = 0.75 + 0.25 * s.up;
  s.front = max(0.0, dot(normal, normalize(vec3(toViewer.x, 0.1, toViewer.z))));
  s.lamps = wear.lamps * max(0.0, dot(normal, wear.lampWay) * 0.60 + 0.42) * s.shade;
  s.glow = surface == GLOW ? value / 255.0 : 0.0;
  float across = pow(1.0 - max(dot(normal, toViewer), 0.0), 3.0);
  float mirrored = pow(max(dot(normal, normalize(toViewer + sunWay)), 0.0), 60.0);
  s.gleam = surface == GLOSSY ? s.sun * mirrored * 0.35 + across * 0.12 : 0.0;
  vec3 light = shine(s) + wear.glow.rgb * (0.3 + 0.7 * s.color);
  if (surface == SKIN) light += skyLight * across * (s.color * 0.9 + 0.05);
  return vec4(throughHaze(light, dot(at - viewEye, viewForward)), wear.tint.a * wear.glow.a);
}
