// The part of the picture that a moving thing can shade, one for each thing.
layout(location = 0) in vec4 cover; // lower left and upper right, from -1 to 1
layout(location = 1) in vec4 centre; // and the cosine of its turn
layout(location = 2) in vec4 extent; // and the sine
out vec2 uv;
flat out vec4 blockCentre;
flat out vec4 blockHalf;

void main() {
  int corner = gl_VertexID < 3 ? gl_VertexID : gl_VertexID - 2; // 0 1 2, 1 2 3
  vec2 place = mix(cover.xy, cover.zw, vec2(corner & 1, corner >> 1));
  uv = place * 0.5 + 0.5;
  blockCentre = centre;
  blockHalf = extent;
  gl_Position = vec4(place, 0.0, 1.0);
}
