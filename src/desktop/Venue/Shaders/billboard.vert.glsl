// One billboard per instance.
layout(location = 0) in vec4 place; // w: cosine of the rotation
layout(location = 1) in vec4 extent; // xy: half size; z: sine of the rotation; w: 1 if the texture is stored bottom-up
layout(location = 2) in vec4 color;
uniform mat4 toClip;
uniform vec3 right, up, toViewer;
out vec2 uv;
flat out vec4 tint;

void main() {
  int corner = gl_VertexID < 3 ? gl_VertexID : gl_VertexID - 2; // 0 1 2, 1 2 3
  vec2 side = vec2(corner & 1, corner >> 1) * 2.0 - 1.0;
  uv = vec2(side.x, -side.y) * 0.5 + 0.5;
  if (extent.w > 0.5) uv.y = 1.0 - uv.y;
  tint = color;
  side *= extent.xy;
  side = vec2(side.x * place.w - side.y * extent.z, side.x * extent.z + side.y * place.w);
  gl_Position = toClip * vec4(place.xyz + right * side.x + up * side.y + toViewer * 0.05, 1.0);
}
