// Lights a point of a surface. Everything that depends on the hour is in here, so that the hour can change in any frame.
uniform vec3 sunLight, skyLight, groundLight, hazeColor;
uniform float lampLight, glowLight, night;
uniform vec2 haze; // where it begins, and its strength by distance

struct Surfel {
  vec3 color;   // linear
  float sun;    // how much of the sun reaches it
  float shade;  // how open it lies to the sky
  float up;     // 0 for a surface that looks down, 1 for one that looks up
  float front;  // how far it looks towards the viewer
  vec3 lamps;   // the light of lamps on it
  float glow;   // how strongly it shines by itself
  float gleam;  // how strongly it mirrors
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
