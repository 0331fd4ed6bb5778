// Moving objects, instanced. Each instance reads its own row of the pose texture.
#ifdef PER_VERTEX
#include "movinglight"
out vec4 light;
#else
out vec3 world;
out vec3 face;
out vec4 tint;
flat out int surface;
out float value;
flat out vec4 glow;
flat out vec3 lamps;
flat out vec3 lampDirection;
#endif
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 kind; // surface, value, slot, bone
layout(location = 4) in float row;
uniform sampler2D poses;
uniform mat4 toClip;

vec4 pose(int column) { return texelFetch(poses, ivec2(column, int(row)), 0); }

void main() {
  int bone = FIRST_BONE + 3 * int(kind.w);
  mat3x4 place = mat3x4(pose(bone), pose(bone + 1), pose(bone + 2));
  vec3 at = vec4(position, 1.0) * place;
  gl_Position = toClip * vec4(at, 1.0);
#ifndef ONLY_DEPTH
  vec3 turned = vec4(normal, 0.0) * place;
  vec4 tinted = color * pose(FIRST_TINT + int(kind.z));
#ifdef PER_VERTEX
  light = lightOf(at, normalize(turned), int(kind.x), kind.y, Instance(tinted, pose(0), pose(1).rgb, pose(2).xyz), 0.0);
#else
  world = at;
  face = turned;
  tint = tinted;
  surface = int(kind.x);
  value = kind.y;
  glow = pose(0);
  lamps = pose(1).rgb;
  lampDirection = pose(2).xyz;
#endif
#endif
}
