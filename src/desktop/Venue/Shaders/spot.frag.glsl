// How much sun and sky a moving thing leaves to what rests near it.
#include "view"
#include "noise"
#include "sunshadow"
in vec2 uv;
flat in vec4 blockCentre;
flat in vec4 blockHalf;
uniform sampler2D stillDistance, movingShadow;
uniform vec4 stillPlace;
out vec4 result;

// The shadow of an egg as large as the thing: how close does the way to the sun pass by its middle?
float roundShadow(vec3 from, vec3 toSun) {
  vec3 size = blockHalf.xyz * vec3(1.6, 1.25, 1.6);
  vec3 start = from / size, way = normalize(toSun / size);
  return smoothstep(0.65, 1.25, length(start + way * max(0.0, -dot(start, way))));
}

void main() {
  vec3 at = worldAt(uv * 2.0 - 1.0, texture(stillDistance, stillPlace.xy + uv * stillPlace.zw).r);
  vec3 way = at - blockCentre.xyz;
  vec2 turn = vec2(blockCentre.w, blockHalf.w);
  way.xz = vec2(way.x * turn.x - way.z * turn.y, way.x * turn.y + way.z * turn.x);
  float far = length(max(abs(way) - blockHalf.xyz, 0.0));
  float near = max(0.0, 1.0 - far / 0.45);
#ifdef ROUND_SHADOWS
  float sun = roundShadow(way, vec3(sunWay.x * turn.x - sunWay.z * turn.y, sunWay.y, sunWay.x * turn.y + sunWay.z * turn.x));
#else
  float sun = sunThrough(movingShadow, sunPlace(at, sunWay), SEARCH_POINTS, BLUR_POINTS, pixelNoise() * 6.2831, 0, 1);
#endif
  result = vec4(sun, 1.0 - 0.55 * near * near, 1.0, 1.0);
}
