// Resolves the G-buffer into the four textures of the static layer, which are cached and lit every frame.
#include "view"
#include "gbuffer"
#include "noise"
#include "kinds"
#include "sunshadow"
in vec2 uv;
uniform sampler2D shade, lamps;
uniform vec4 inner; // the G-buffer region without its margin
uniform vec3 toViewer;
layout(location = 0) out vec4 colorOut;    // rgb: square root of the color, for precision in dark tones; a: emission
layout(location = 1) out vec4 opennessOut; // sun, sky, up, front
layout(location = 2) out vec4 lampsOut;    // rgb: sqrt(lamp light / 4); a: specular strength
layout(location = 3) out float distanceOut;

// Darkens pixels next to nearer geometry, which draws an outline.
float edge(ivec2 texel, float distance) {
  float nearer = 0.0;
  for (int i = 0; i < 4; i++) {
    ivec2 side = texel + SAMPLES * ivec2(i < 2 ? i * 2 - 1 : 0, i < 2 ? 0 : i * 2 - 5);
    nearer = max(nearer, distance - distanceOf(texelFetch(gDepth, side, 0).r));
  }
  return 1.0 - 0.20 * smoothstep(0.10, 0.30, nearer);
}

void main() {
  vec4 color = vec4(0.0), openness = vec4(0.0), light = vec4(0.0);
  vec2 used = vec2(textureSize(gDepth, 0)) * gExtent;
  ivec2 first = ivec2((inner.xy + uv * inner.zw) * used / float(SAMPLES)) * SAMPLES;
  float rotation = pixelNoise() * 6.2831;
  for (int i = 0; i < SAMPLES * SAMPLES; i++) {
    ivec2 texel = first + ivec2(i % SAMPLES, i / SAMPLES);
    vec2 there = (vec2(texel) + 0.5) / used;
    GSample here = gSampleAt(there);
    vec4 stored = texelFetch(gColor, texel, 0);
    vec3 plain = pow(stored.rgb, vec3(2.2));
    vec2 taken = texture(shade, gCoords(there)).rg;
    float open = taken.x * mix(1.0, taken.y, 0.75);
    float sun = facing(here.kind, dot(here.face, sunDirection));
    if (sun > 0.0) {
      vec3 place = sunPlace(here.at, here.face);
      float through = sunThrough(staticShadow, place, SEARCH_POINTS, BLUR_POINTS, rotation, i, SAMPLES * SAMPLES);
      sun *= here.kind == LEAVES ? mix(through, 1.0, 0.12) : through;
    }
    float across = pow(1.0 - max(dot(here.face, toViewer), 0.0), 3.0);
    float gleam = here.kind == GLOSSY || here.kind == POOL || here.kind == SEA ? across * 0.12 : 0.0;
    if (here.kind == GLOSSY) gleam += sun * pow(max(dot(here.face, normalize(toViewer + sunDirection)), 0.0), 60.0) * 0.35;
    color += vec4(plain * edge(texel, here.distance), stored.a);
    openness += vec4(
      sun * mix(1.0, open, 0.25),
      open / (1.0 - dot(plain, vec3(0.333)) * 0.75 * (1.0 - open)), // approximates bounce light in corners
      here.face.y * 0.5 + 0.5,
      max(0.0, dot(here.face, normalize(vec3(toViewer.x, 0.1, toViewer.z)))));
    vec3 lampLight = texelFetch(lamps, texel, 0).rgb * taken.x * mix(1.0, taken.y, 0.6);
    if (here.kind == POOL) lampLight += vec3(0.30, 1.05, 1.05); // underwater lights
    if (here.kind == FALL) lampLight += vec3(0.20, 0.55, 0.60);
    light += vec4(lampLight, gleam);
  }
  float samples = float(SAMPLES * SAMPLES);
  colorOut = vec4(sqrt(color.rgb / samples), color.a / samples);
  opennessOut = openness / samples;
  lampsOut = vec4(sqrt(light.rgb / samples / 4.0), light.a / samples);
  distanceOut = distanceOf(texelFetch(gDepth, first, 0).r);
}
