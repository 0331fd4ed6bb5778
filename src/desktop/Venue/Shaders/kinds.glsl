// Surface kinds; must match the engine's Surface enum.
#define PLAIN 0
#define GLOW 1
#define POOL 2
#define SEA 3
#define SKIN 4
#define GLOSSY 5
#define LEAVES 6
#define GRASS 7
#define FALL 8

// Wrapped diffuse lighting: surfaces turned slightly away from the sun still receive some.
float facing(int kind, float cosine) {
  float wrap = kind == LEAVES ? 0.45 : kind == SKIN ? 0.30 : 0.10;
  return max(0.0, (cosine + wrap) / (1.0 + wrap));
}
