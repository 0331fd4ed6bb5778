// Reads the static layer, whose textures wrap around. Filtering is slow on a software renderer, and only needed while the
// layer's pixels are not those of the target.
uniform sampler2D staticColor, staticOpenness, staticLamps, staticDistance, movingShade;
uniform vec4 staticRect; // offset and size of the view within the static layer
uniform vec2 staticSize; // in pixels

#ifdef FILTERED
#define readStatic(from, uv) texture(from, staticRect.xy + (uv) * staticRect.zw)
#else
#define readStatic(from, uv) texelFetch(from, ivec2(fract(staticRect.xy + (uv) * staticRect.zw) * staticSize), 0)
#endif

#if SAMPLES > 1
#define readMovingShade(uv) texture(movingShade, uv).rg
#else
#define readMovingShade(uv) texelFetch(movingShade, ivec2(gl_FragCoord.xy), 0).rg
#endif
