// From 0 to 1, evenly spread over neighbouring pixels.
float pixelNoise() { return fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))); }

// The i-th of n points that fill a disc evenly, turned by an angle.
vec2 discPoint(int i, int n, float turn) {
  float angle = float(i) * 2.39996 + turn;
  return vec2(cos(angle), sin(angle)) * sqrt((float(i) + 0.5) / float(n));
}
