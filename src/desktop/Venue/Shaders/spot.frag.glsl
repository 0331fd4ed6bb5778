// The shadow and ambient occlusion that one moving object casts on the static layer.
#include "view"
#include "noise"
#include "sunshadow"
in vec2 uv;
flat in vec4 blockCenter;
flat in vec4 blockHalf;
uniform sampler2D staticDistance, movingShadow;
uniform vec4 staticRect;
out vec4 result;

// Shadow of an ellipsoid the size of the object, from how closely the ray to the sun passes its center.
float roundShadow(vec3 from, vec3 toSun) {
  vec3 size = blockHalf.xyz * vec3(1.6, 1.25, 1.6);
  vec3 start = from / size, direction = normalize(toSun / size);
  return smoothstep(0.65, 1.25, length(start + direction * max(0.0, -dot(start, direction))));
}

void main() {
  vec3 at = worldAt(uv * 2.0 - 1.0, texture(staticDistance, staticRect.xy + uv * staticRect.zw).r);
  vec3 offset = at - blockCenter.xyz;
  vec2 rotation = vec2(blockCenter.w, blockHalf.w);
  offset.xz = vec2(offset.x * rotation.x - offset.z * rotation.y, offset.x * rotation.y + offset.z * rotation.x);
  float far = length(max(abs(offset) - blockHalf.xyz, 0.0));
  float near = max(0.0, 1.0 - far / 0.45);
#ifdef ROUND_SHADOWS
  float sun = roundShadow(offset, vec3(sunDirection.x * rotation.x - sunDirection.z * rotation.y, sunDirection.y,
    sunDirection.x * rotation.y + sunDirection.z * rotation.x));
#else
  float sun = sunThrough(movingShadow, sunPlace(at, sunDirection), SEARCH_POINTS, BLUR_POINTS, pixelNoise() * 6.2831, 0, 1);
#endif
  result = vec4(sun, 1.0 - 0.55 * near * near, 1.0, 1.0);
}
