// Covers the viewport; uv runs from 0 to 1 across it.
layout(location = 0) in vec3 corner;
out vec2 uv;

void main() {
  uv = corner.xy * 0.5 + 0.5;
  gl_Position = vec4(corner.xy, 0.0, 1.0);
}
