// Things that move: many at once, each with a row of its own in the picture of poses.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 kind; // surface, value, slot, bone
layout(location = 4) in float row;
uniform sampler2D poses;
uniform mat4 toClip;
out vec3 world;
out vec3 face;
out vec4 tint;
flat out int surface;
out float value;
flat out vec4 glow;
flat out vec3 lamps;
flat out vec3 lampWay;

vec4 pose(int column) { return texelFetch(poses, ivec2(column, int(row)), 0); }

void main() {
  int bone = FIRST_BONE + 3 * int(kind.w);
  mat3x4 place = mat3x4(pose(bone), pose(bone + 1), pose(bone + 2));
  world = vec4(position, 1.0) * place;
  face = vec4(normal, 0.0) * place;
  glow = pose(0);
  lamps = pose(1).rgb;
  lampWay = pose(2).xyz;
  tint = color * pose(FIRST_TINT + int(kind.z));
  tint.a *= glow.a;
  surface = int(kind.x);
  value = kind.y;
  gl_Position = toClip * vec4(world, 1.0);
}
