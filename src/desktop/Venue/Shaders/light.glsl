// Surface lighting. Everything that depends on the hour is here, so the hour can change without redrawing the static layer.
uniform vec3 sunLight, skyLight, groundLight, hazeColor;
uniform float lampLight, glowLight, night;
uniform vec2 haze; // x: start distance; y: strength

struct Surfel {
  vec3 color;   // linear
  float sun;    // fraction of sunlight received
  float shade;  // fraction of sky light received
  float up;     // 0 when facing down, 1 when facing up
  float front;  // how directly it faces the camera
  vec3 lamps;   // lamp light received
  float glow;   // emission strength
  float gleam;  // specular strength
};

vec3 shine(Surfel s) {
  vec3 around = mix(groundLight, skyLight, s.up) + groundLight * 0.45 * s.front * (1.0 - night * 0.6);
  vec3 light = s.color * (sunLight * s.sun + around * s.shade + s.lamps * lampLight);
  light += (sunLight + skyLight) * 0.5 * s.gleam;
  vec3 own = s.color * mix(1.0, 2.4, night) * (0.4 + s.glow);
  return mix(light, own, min(1.0, s.glow * (glowLight + 2.0 * night)));
}

vec3 throughHaze(vec3 light, float distance) {
  return mix(light, hazeColor, smoothstep(0.0, 1.0, (distance - haze.x) / 70.0) * haze.y);
}
