// Forward lighting of moving objects, per pixel or (on low quality) per vertex.
#include "view"
#include "light"
#include "kinds"
#include "sunshadow"
uniform sampler2D movingShadow;
uniform vec3 toViewer;

struct Instance {
  vec4 tint;
  vec4 glow;    // rgb: emitted light; a: opacity
  vec3 lamps;   // lamp light at the object
  vec3 lampDirection; // its dominant direction
};

vec4 lightOf(vec3 at, vec3 normal, int surface, float value, Instance instance, float rotation) {
  Surfel s;
  // Water has ripples only in the static layer; while it moves, as when a pool bounces into place, it is a plain blue.
  vec3 water = surface == POOL || surface == SEA || surface == FALL ? vec3(0.25, 0.78, 0.84) : vec3(1.0);
  s.color = pow(instance.tint.rgb * water, vec3(2.2));
  s.sun = facing(surface, dot(normal, sunDirection));
  if (s.sun > 0.0) {
    vec3 place = sunPlace(at, normal);
#ifdef PER_VERTEX
    s.sun *= sunAt(staticShadow, place);
#else
    s.sun *= sunThrough(staticShadow, place, SEARCH_POINTS, BLUR_POINTS, rotation, 0, 1);
    s.sun *= sunThrough(movingShadow, place, SEARCH_POINTS, BLUR_POINTS, rotation, 0, 1);
#endif
  }
  s.up = normal.y * 0.5 + 0.5;
  s.shade = 0.75 + 0.25 * s.up;
  s.front = max(0.0, dot(normal, normalize(vec3(toViewer.x, 0.1, toViewer.z))));
  s.lamps = instance.lamps * max(0.0, dot(normal, instance.lampDirection) * 0.60 + 0.42) * s.shade;
  s.glow = surface == GLOW ? value / 255.0 : 0.0;
  float across = pow(1.0 - max(dot(normal, toViewer), 0.0), 3.0);
  float mirrored = pow(max(dot(normal, normalize(toViewer + sunDirection)), 0.0), 60.0);
  s.gleam = surface == GLOSSY ? s.sun * mirrored * 0.35 + across * 0.12 : 0.0;
  vec3 light = shine(s) + instance.glow.rgb * (0.3 + 0.7 * s.color);
  if (surface == SKIN) light += skyLight * across * (s.color * 0.9 + 0.05);
  return vec4(throughHaze(light, dot(at - viewOrigin, viewForward)), instance.tint.a * instance.glow.a);
}
