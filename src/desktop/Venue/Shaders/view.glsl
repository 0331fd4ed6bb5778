// The part of the world that a picture shows. A place runs from -1 to 1 across the picture; distance counts along the view.
uniform vec3 viewEye, viewRight, viewUp, viewForward;
uniform vec2 viewSpread, viewFan;
uniform vec4 viewDepth;

vec3 worldAt(vec2 place, float distance) {
  vec2 side = place * (viewSpread + distance * viewFan);
  return viewEye + viewRight * side.x + viewUp * side.y + viewForward * distance;
}

float distanceOf(float depth) { return (viewDepth.x + viewDepth.y * depth) / (viewDepth.z + viewDepth.w * depth); }

float depthOf(float distance) { return (viewDepth.z * distance - viewDepth.x) / (viewDepth.y - viewDepth.w * distance); }

// How much of the picture's half a length in the world takes at that distance.
vec2 placeSize(float length, float distance) { return length / (viewSpread + distance * viewFan); }
