// Static geometry; vertices are already in world space.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 kind; // surface, value, slot, bone
uniform mat4 toClip;
invariant gl_Position; // the water's depth pre-pass uses another program
out vec3 world;
out vec3 face;
out vec4 tint;
flat out int surface;
out float value;

void main() {
  world = position;
  face = normal;
  tint = color;
  surface = int(kind.x);
  value = kind.y;
  gl_Position = toClip * vec4(position, 1.0);
}
