// Puts together what the light finds at each pixel of the still picture: four pictures that are kept and lit in every frame.
#include "view"
#include "noted"
#include "noise"
#include "kinds"
#include "sunshadow"
in vec2 uv;
uniform sampler2D shade, lamps;
uniform vec4 inner; // the part of the notes without their margin
uniform vec3 toViewer;
layout(location = 0) out vec4 colorOut;    // colour (its root, so that dark ones stay fine), own light
layout(location = 1) out vec4 opennessOut; // sun, sky, up, front
layout(location = 2) out vec4 lampsOut;    // light of lamps (root of a quarter), gleam
layout(location = 3) out float distanceOut;

// Darker where something nearer stands in front.
float edge(ivec2 texel, float distance) {
  float nearer = 0.0;
  for (int i = 0; i < 4; i++) {
    ivec2 side = texel + SAMPLES * ivec2(i < 2 ? i * 2 - 1 : 0, i < 2 ? 0 : i * 2 - 5);
    nearer = max(nearer, distance - distanceOf(texelFetch(noteDepth, side, 0).r));
  }
  return 1.0 - 0.20 * smoothstep(0.10, 0.30, nearer);
}

void main() {
  vec4 color = vec4(0.0), openness = vec4(0.0), light = vec4(0.0);
  vec2 used = vec2(textureSize(noteDepth, 0)) * notePart;
  ivec2 first = ivec2((inner.xy + uv * inner.zw) * used / float(SAMPLES)) * SAMPLES;
  float turn = pixelNoise() * 6.2831;
  for (int i = 0; i < SAMPLES * SAMPLES; i++) {
    ivec2 texel = first + ivec2(i % SAMPLES, i / SAMPLES);
    vec2 there = (vec2(texel) + 0.5) / used;
    Note here = noteAt(there);
    vec4 noted = texelFetch(noteColor, texel, 0);
    vec3 plain = pow(noted.rgb, vec3(2.2));
    vec2 taken = texture(shade, inNotes(there)).rg;
    float open = taken.x * mix(1.0, taken.y, 0.75);
    float sun = facing(here.kind, dot(here.face, sunWay));
    if (sun > 0.0) {
      vec3 place = sunPlace(here.at, here.face);
      float through = sunThrough(stillShadow, place, SEARCH_POINTS, BLUR_POINTS, turn, i, SAMPLES * SAMPLES);
      sun *= here.kind == LEAVES ? mix(through, 1.0, 0.12) : through;
    }
    float across = pow(1.0 - max(dot(here.face, toViewer), 0.0), 3.0);
    float gleam = here.kind == GLOSSY || here.kind == POOL || here.kind == SEA ? across * 0.12 : 0.0;
    if (here.kind == GLOSSY) gleam += sun * pow(max(dot(here.face, normalize(toViewer + sunWay)), 0.0), 60.0) * 0.35;
    color += vec4(plain * edge(texel, here.distance), noted.a);
    openness += vec4(
      sun * mix(1.0, open, 0.25),
      open / (1.0 - dot(plain, vec3(0.333)) * 0.75 * (1.0 - open)), // corners keep their colour: light bounces there
      here.face.y * 0.5 + 0.5,
      max(0.0, dot(here.face, normalize(vec3(toViewer.x, 0.1, toViewer.z)))));
    vec3 lampLight = texelFetch(lamps, texel, 0).rgb * taken.x * mix(1.0, taken.y, 0.6);
    if (here.kind == POOL) lampLight += vec3(0.26, 0.82, 0.86); // lamps under water
    light += vec4(lampLight, gleam);
  }
  float samples = float(SAMPLES * SAMPLES);
  colorOut = vec4(sqrt(color.rgb / samples), color.a / samples);
  opennessOut = openness / samples;
  lampsOut = vec4(sqrt(light.rgb / samples / 4.0), light.a / samples);
  distanceOut = distanceOf(texelFetch(noteDepth, first, 0).r);
}
