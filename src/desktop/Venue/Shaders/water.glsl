// Water color (sRGB) at a world position; shore is the distance to the water's edge.
#define STATIC_TIME 3.0 // the animation time stored in the static layer

float ripples(vec2 p, float time) {
  float t = time * 0.6;
  p += 0.35 * vec2(sin(p.y * 1.7 + t), cos(p.x * 1.9 - t));
  p += 0.18 * vec2(sin(p.y * 3.9 - t * 1.3), cos(p.x * 3.7 + t));
  vec2 a = abs(fract(p) - 0.5);
  vec2 b = abs(fract(mat2(0.6, 0.8, -0.8, 0.6) * p * 1.15) - 0.5);
  return pow(max(0.0, 1.0 - min(min(a.x, a.y), min(b.x, b.y)) * 3.4), 3.0);
}

vec3 poolColor(vec2 at, float shore, float time) {
  vec3 color = mix(vec3(0.50, 0.92, 0.90), vec3(0.10, 0.70, 0.80), smoothstep(0.0, 1.6, shore));
  vec2 tile = abs(fract(at) - 0.5);
  color *= 1.0 - 0.05 * smoothstep(0.46, 0.49, max(tile.x, tile.y));
  float deep = smoothstep(1.8, 6.0, shore); // only lakes are wide enough; their middle is darker and calmer
  return mix(color, vec3(0.07, 0.58, 0.74), deep) + ripples(at * 0.62, time) * mix(0.15, 0.035, deep);
}

float foam(float shore, float line, float width, float soft) { return 1.0 - smoothstep(0.0, soft, abs(shore - line) - width); }

vec3 seaColor(vec2 at, float shore, float time) {
  float s = shore + 0.18 * sin(at.x * 0.9 + at.y * 0.5 + time) + 0.12 * sin(at.x * 2.1 - at.y * 1.3);
  vec3 color = mix(vec3(0.62, 0.90, 0.80), vec3(0.20, 0.76, 0.78), smoothstep(0.2, 2.2, s));
  color = mix(color, vec3(0.07, 0.62, 0.74), smoothstep(2.0, 9.0, s));
  color = mix(color, vec3(0.05, 0.51, 0.69), smoothstep(8.0, 15.0, s));
  float white = foam(s, 0.18, 0.10, 0.10) * 0.95;
  white += foam(s, 1.25, 0.035, 0.06) * smoothstep(-0.2, 0.5, sin(at.x * 1.1 - at.y * 0.8 + 1.0)) * 0.7;
  white += foam(s, 2.7, 0.02, 0.05) * smoothstep(0.2, 0.7, sin(at.x * 0.8 - at.y * 1.1 + 3.0)) * 0.45;
  color = mix(color, vec3(0.97, 0.99, 0.97), clamp(white, 0.0, 1.0));
  vec2 p = at * 0.5;
  float glint = sin(p.x * 3.1 + sin(p.y * 2.3) * 1.5 + time * 0.25) * sin(p.y * 3.7 + sin(p.x * 1.9) * 1.7 - time * 0.2);
  float patches = sin(at.x * 0.17 + sin(at.y * 0.13) * 2.1) * sin(at.y * 0.19 + sin(at.x * 0.11) * 1.7 + 1.0);
  return color + smoothstep(0.82, 0.97, glint) * 0.10 * smoothstep(-0.2, 0.7, patches) * smoothstep(2.5, 5.0, s);
}

float cellNoise(vec2 p) {
  vec2 cell = floor(p), f = fract(p);
  f = f * f * (3.0 - 2.0 * f);
  vec4 corners = fract(sin(vec4(0.0, 1.0, 57.0, 58.0) + dot(cell, vec2(1.0, 57.0))) * 43758.5453);
  return mix(mix(corners.x, corners.y, f.x), mix(corners.z, corners.w, f.x), f.y);
}

// Falls face along x or z, so the sum of both runs along their width. The foam at the foot has the height 0.
vec3 fallColor(vec2 at, float height, float time) {
  float across = at.x + at.y;
  float threads = cellNoise(vec2(across * 5.0, height * 0.5 + time * 1.5)) * 0.6
    + cellNoise(vec2(across * 11.0, height * 0.9 + time * 2.3)) * 0.4;
  vec3 color = mix(vec3(0.30, 0.80, 0.88), vec3(0.93, 0.99, 1.0), smoothstep(0.3, 0.75, threads));
  float churn = cellNoise(at * 3.2 + vec2(sin(time * 1.1), time * 0.9)) + cellNoise(at * 6.0 - vec2(time * 1.3, 0.0)) * 0.5;
  vec3 foam = mix(vec3(0.62, 0.92, 0.95), vec3(0.97, 1.0, 1.0), smoothstep(0.35, 0.8, churn));
  return mix(foam, color, smoothstep(0.1, 0.9, height + churn * 0.4 - 0.3));
}

// WATER is one of the functions above; value is the vertex's distance to the shore or foot, in sixteenths.
#define waterColor(world, value, time) WATER((world).xz, (value) / 16.0, time)
