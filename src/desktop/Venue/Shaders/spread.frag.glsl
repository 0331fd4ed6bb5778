// Gaussian blur along one axis.
in vec2 uv;
uniform sampler2D picture;
uniform vec2 direction;
out vec4 result;

void main() {
  vec3 sum = vec3(0.0);
  float weights = 0.0;
  for (int i = -6; i <= 6; i++) {
    float weight = exp(-float(i * i) / 12.0);
    sum += texture(picture, uv + direction * float(i)).rgb * weight;
    weights += weight;
  }
  result = vec4(sum / weights, 1.0);
}
