// Bloom threshold pass, at a quarter of the resolution.
in vec2 uv;
uniform sampler2D picture;
uniform vec2 texel;
uniform float threshold;
out vec4 result;

void main() {
  vec3 sum = vec3(0.0);
  for (int i = 0; i < 16; i++) {
    vec3 light = min(texture(picture, uv + (vec2(i % 4, i / 4) - 1.5) * texel).rgb, vec3(4.0));
    sum += light * smoothstep(threshold, threshold * 1.8, max(light.r, max(light.g, light.b)));
  }
  result = vec4(sum / 16.0, 1.0);
}
