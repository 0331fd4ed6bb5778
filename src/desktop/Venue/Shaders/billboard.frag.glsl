// Unlit billboard. The texture has premultiplied alpha.
in vec2 uv;
flat in vec4 tint;
uniform sampler2D picture;
out vec4 result;

void main() {
  vec4 color = texture(picture, uv);
  vec3 plain = color.a > 0.0 ? color.rgb / color.a * tint.rgb : vec3(0.0);
  float alpha = color.a * tint.a;
  result = vec4(pow(plain, vec3(2.2)) * alpha, alpha);
}
