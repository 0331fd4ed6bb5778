// One screen rectangle per instance; uv runs from 0 to 1 across the viewport.
layout(location = 0) in vec4 cover; // lower left and upper right, from -1 to 1
uniform vec2 margin;
out vec2 uv;

void main() {
  int corner = gl_VertexID < 3 ? gl_VertexID : gl_VertexID - 2; // 0 1 2, 1 2 3
  vec2 place = mix(cover.xy - margin, cover.zw + margin, vec2(corner & 1, corner >> 1));
  uv = place * 0.5 + 0.5;
  gl_Position = vec4(place, 0.0, 1.0);
}
