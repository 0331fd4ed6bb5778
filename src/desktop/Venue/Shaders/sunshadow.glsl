// How much of the sun reaches a point, through what stands still and what moves.
uniform sampler2D stillShadow;
uniform mat4 toSun;
uniform vec3 sunWay;
uniform vec2 sunTexel;  // part of the shadow picture that one unit takes
uniform float sunReach; // units from its nearest to its farthest point

vec3 sunPlace(vec3 at, vec3 face) { return (toSun * vec4(at + face * 0.05 + sunWay * 0.02, 1.0)).xyz * 0.5 + 0.5; }

// Whether the sun reaches a place, without any softness.
float sunAt(sampler2D shadow, vec3 place) { return step(place.z - 0.03 / sunReach, texture(shadow, place.xy).r); }

// The i-th of n points that fill a disc evenly, turned by an angle.
vec2 discPoint(int i, int n, float turn) {
  float angle = float(i) * 2.39996 + turn;
  return vec2(cos(angle), sin(angle)) * sqrt((float(i) + 0.5) / float(n));
}

// Soft by the distance to what casts the shadow: a few points find that, more of them blur. Several samples of one pixel
// share the points of one disc, each taking its part.
float sunThrough(sampler2D shadow, vec3 place, int search, int points, float turn, int part, int parts) {
  if (any(greaterThan(abs(place.xy - 0.5), vec2(0.499)))) return 1.0;
  float before = 0.0, found = 0.0, bias = 0.03 / sunReach;
  for (int i = 0; i < search; i++) {
    float depth = texture(shadow, place.xy + discPoint(i * parts + part, search * parts, turn) * 0.42 * sunTexel).r;
    if (depth < place.z - bias) {
      before += depth;
      found += 1.0;
    }
  }
  if (found < 0.5) return 1.0;
  float blur = clamp((place.z - before / found) * sunReach * 0.10, 0.03, 0.42);
  float open = 0.0;
  for (int i = 0; i < points; i++) {
    float depth = texture(shadow, place.xy + discPoint(i * parts + part, points * parts, turn) * blur * sunTexel).r;
    open += step(place.z - bias - blur * 0.10 / sunReach, depth);
  }
  return open / float(points);
}
