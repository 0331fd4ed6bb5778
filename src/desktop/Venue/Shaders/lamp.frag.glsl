// Adds the light of one lamp, confined to its room.
#include "view"
#include "gbuffer"
#include "kinds"
in vec2 uv;
uniform vec3 lampAt, lampColor, roomMin, roomMax;
uniform float lampRadius;
out vec4 result;

void main() {
  GSample here = gSampleAt(uv);
  vec3 toLamp = lampAt - here.at;
  float far = length(toLamp), part = far / lampRadius;
  vec3 inside = smoothstep(roomMin - 0.05, roomMin + 0.05, here.at) * (1.0 - smoothstep(roomMax - 0.05, roomMax + 0.05, here.at));
  float walls = inside.x * inside.y * inside.z;
  if (part > 1.0 || walls <= 0.0 || here.kind == GLOW) discard;
  float reach = (1.0 - part * part) * (1.0 - part * part) / (1.5 + far * far * 0.3); // must match LampLight.At
  float cosine = max(0.0, dot(here.face, toLamp / far) * 0.75 + 0.25);
  result = vec4(lampColor * reach * cosine * walls, 0.0);
}
