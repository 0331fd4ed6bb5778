// Converts between view and world space. View positions run from -1 to 1; distance is measured along the view direction.
uniform vec3 viewOrigin, viewRight, viewUp, viewForward;
uniform vec2 viewSpread, viewFan;
uniform vec4 viewDepth;

vec3 worldAt(vec2 place, float distance) {
  vec2 side = place * (viewSpread + distance * viewFan);
  return viewOrigin + viewRight * side.x + viewUp * side.y + viewForward * distance;
}

float distanceOf(float depth) { return (viewDepth.x + viewDepth.y * depth) / (viewDepth.z + viewDepth.w * depth); }

float depthOf(float distance) { return (viewDepth.z * distance - viewDepth.x) / (viewDepth.y - viewDepth.w * distance); }

// The size of a world-space length in view coordinates at the given distance.
vec2 placeSize(float length, float distance) { return length / (viewSpread + distance * viewFan); }
