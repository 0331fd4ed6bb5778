/*
 * Compiles one of two variants of the quad shader, with or without a rounded clip, and sets its
 * uniforms before quads are drawn. Vertices arrive in viewport pixels with the origin at the lower
 * left. Use handles only the clip's inner rectangle, not its scissor box, and a clip with a
 * positive radius takes effect only in the round variant.
 */
using System.Numerics;
using Raylib_cs;

namespace Quarnel.Desktop.Windows;

/// <summary>The shader for all user interface quads.</summary>
sealed unsafe class CanvasShader : IDisposable
{
    /// <summary>
    /// Premultiplies the color, so (1, 0.5, 0) at alpha 0.5 becomes (0.5, 0.25, 0). A negative gray
    /// sends alpha 0 with that color, which premultiplied blending adds to the background without
    /// dimming it.
    /// </summary>
    const string Vertex = """
        #version 330
        layout(location = 0) in vec2 point;
        layout(location = 1) in vec2 at;
        layout(location = 2) in vec4 color;
        layout(location = 3) in float gray;
        uniform vec2 screen;
        out vec2 seenPoint;
        out vec2 seenAt;
        out vec4 seenColor;
        out float seenGray;
        void main()
        {
            seenPoint = point;
            seenAt = at;
            seenColor = vec4(color.rgb * color.a, gray < 0.0 ? 0.0 : color.a);
            seenGray = max(gray, 0.0);
            gl_Position = vec4(point / screen * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    /// <summary>Textures have premultiplied alpha.</summary>
    const string Fragment = """
        in vec2 seenPoint;
        in vec2 seenAt;
        in vec4 seenColor;
        in float seenGray;
        uniform sampler2D picture;
        uniform vec3 innerX;
        uniform vec3 innerY;
        uniform vec3 inner;
        out vec4 result;
        void main()
        {
            vec4 color = texture(picture, seenAt) * seenColor;
            vec3 gray = vec3(dot(color.rgb, vec3(0.26, 0.45, 0.13))) + vec3(0.12, 0.13, 0.15) * color.a;
            color.rgb = mix(color.rgb, gray, seenGray);
        #ifdef ROUND
            vec2 place = vec2(dot(innerX, vec3(seenPoint, 1.0)), dot(innerY, vec3(seenPoint, 1.0)));
            vec2 corner = abs(place) - inner.xy + inner.z;
            float outside = length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - inner.z;
            color *= clamp(0.5 - outside / length(innerX.xy), 0.0, 1.0);
        #endif
            result = color;
        }
        """;

    readonly uint program;
    readonly int screen, innerX, innerY, inner;

    public CanvasShader(bool hasRoundClip)
    {
        // GLSL wants the version line before everything else, so Fragment omits it and the define
        // is slipped in between.
        var head = "#version 330\n" + (hasRoundClip ? "#define ROUND\n" : "");
        program = ShaderCode.Load(Vertex, head + Fragment);
        screen = Find("screen");
        innerX = Find("innerX");
        innerY = Find("innerY");
        inner = Find("inner");

        int Find(string name) => ShaderCode.Find(program, name);
    }

    public void Use(PixelBox viewport, in Clip clip)
    {
        Rlgl.EnableShader(program);
        var size = new Vector2(viewport.Width, viewport.Height);
        Rlgl.SetUniform(screen, &size, (int)ShaderUniformDataType.Vec2, 1);
        // A turned clip without round corners still passes, because Clip.Cut gives it a radius of
        // at least 0.01.
        if (clip.Radius <= 0) return;
        var to = clip.ToInner;
        // Each vector is a matrix column, so its dot product with (x, y, 1) yields one local
        // coordinate.
        Set(innerX, new(to.M11, to.M21, to.M31));
        Set(innerY, new(to.M12, to.M22, to.M32));
        // With half size (100, 50) and radius 10, the local point (100, 0) is at distance 0 from
        // the edge and gets coverage 0.5.
        Set(inner, new(clip.HalfSize, clip.Radius));

        static void Set(int place, Vector3 value) => Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Vec3, 1);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(program);
}
