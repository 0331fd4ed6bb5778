// The kinds of surface, numbered as in the engine.
#define PLAIN 0
#define GLOW 1
#define POOL 2
#define SEA 3
#define SKIN 4
#define GLOSSY 5
#define LEAVES 6
#define GRASS 7

// The light that still reaches a surface that is turned away from the sun by a little.
float facing(int kind, float cosine) {
  float wrap = kind == LEAVES ? 0.45 : kind == SKIN ? 0.30 : 0.10;
  return max(0.0, (cosine + wrap) / (1.0 + wrap));
}
