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

void main() {
  vec3 at = worldAt(uv * 2.0 - 1.0, texture(stillDistance, stillPlace.xy + uv * stillPlace.zw).r);
  vec3 way = at - blockCentre.xyz;
  vec2 turn = vec2(blockCentre.w, blockHalf.w);
  way.xz = vec2(way.x * turn.x - way.z * turn.y, way.x * turn.y + way.z * turn.x);
  float far = length(max(abs(way) - blockHalf.xyz, 0.0));
  float near = max(0.0, 1.0 - far / 0.45);
  float sun = sunThrough(movingShadow, sunPlace(at, sunWay), SEARCH_POINTS, BLUR_POINTS, pixelNoise() * 6.2831);
  result = vec4(sun, 1.0 - 0.55 * near * near, 1.0, 1.0);
}
