// Shadow map lookups.
uniform sampler2D staticShadow;
uniform mat4 toSun;
uniform vec3 sunDirection;
uniform vec2 sunTexel;  // size of one world unit in shadow map coordinates
uniform float sunReach; // depth range of the shadow map in world units

vec3 sunPlace(vec3 at, vec3 face) { return (toSun * vec4(at + face * 0.05 + sunDirection * 0.02, 1.0)).xyz * 0.5 + 0.5; }

// Hard shadow test: 1 if the sun reaches the point.
float sunAt(sampler2D shadow, vec3 place) { return step(place.z - 0.03 / sunReach, texture(shadow, place.xy).r); }

// The i-th of n points that fill a disc evenly, rotated by an angle.
vec2 discPoint(int i, int n, float rotation) {
  float angle = float(i) * 2.39996 + rotation;
  return vec2(cos(angle), sin(angle)) * sqrt((float(i) + 0.5) / float(n));
}

// Percentage-closer soft shadows: a few samples find the distance to the caster, then more samples blur accordingly. The
// supersamples of a pixel share one disc, each taking its own part of the points.
float sunThrough(sampler2D shadow, vec3 place, int search, int points, float rotation, int part, int parts) {
  if (any(greaterThan(abs(place.xy - 0.5), vec2(0.499)))) return 1.0;
  float before = 0.0, found = 0.0, bias = 0.03 / sunReach;
  for (int i = 0; i < search; i++) {
    float depth = texture(shadow, place.xy + discPoint(i * parts + part, search * parts, rotation) * 0.42 * sunTexel).r;
    if (depth < place.z - bias) {
      before += depth;
      found += 1.0;
    }
  }
  if (found < 0.5) return 1.0;
  float blur = clamp((place.z - before / found) * sunReach * 0.10, 0.03, 0.42);
  float open = 0.0;
  for (int i = 0; i < points; i++) {
    float depth = texture(shadow, place.xy + discPoint(i * parts + part, points * parts, rotation) * blur * sunTexel).r;
    open += step(place.z - bias - blur * 0.10 / sunReach, depth);
  }
  return open / float(points);
}
