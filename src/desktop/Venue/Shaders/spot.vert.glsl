// One screen rectangle per moving object, covering the area that it can shade.
layout(location = 0) in vec4 cover; // lower left and upper right, from -1 to 1
layout(location = 1) in vec4 center; // w: cosine of the rotation
layout(location = 2) in vec4 extent; // w: sine of the rotation
out vec2 uv;
flat out vec4 blockCenter;
flat out vec4 blockHalf;

void main() {
  int corner = gl_VertexID < 3 ? gl_VertexID : gl_VertexID - 2; // 0 1 2, 1 2 3
  vec2 place = mix(cover.xy, cover.zw, vec2(corner & 1, corner >> 1));
  uv = place * 0.5 + 0.5;
  blockCenter = center;
  blockHalf = extent;
  gl_Position = vec4(place, 0.0, 1.0);
}
