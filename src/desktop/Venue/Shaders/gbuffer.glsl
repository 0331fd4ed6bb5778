// Reads the G-buffer written by surface.frag and reconstructs world positions.
uniform sampler2D gColor, gNormal, gDepth;
uniform vec2 gExtent; // the part of the textures that is in use

vec2 gCoords(vec2 uv) { return clamp(uv, 0.0, 1.0) * gExtent; }

float gDistance(vec2 uv) { return distanceOf(texture(gDepth, gCoords(uv)).r); }

struct GSample {
  vec3 at;
  vec3 face;
  int kind;
  float distance;
};

GSample gSampleAt(vec2 uv) {
  GSample found;
  vec4 face = texture(gNormal, gCoords(uv));
  found.face = normalize(face.xyz * 2.0 - 1.0);
  found.kind = int(face.w * 255.0 + 0.5);
  found.distance = gDistance(uv);
  found.at = worldAt(uv * 2.0 - 1.0, found.distance);
  return found;
}
