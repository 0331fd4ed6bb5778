/*
 * Copies what has been drawn in the viewport so far, blurs the copy horizontally and then
 * vertically through two smaller offscreen targets, and leaves the result in a texture for the
 * caller to draw. Blur starts with Fit, which rebuilds the targets only when the viewport size
 * changes, so an early Fit just moves the cost. A rebuild replaces the texture, so its id must not
 * be kept across one.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quarnel.Desktop.Windows;

/// <summary>Blurs the screen at a quarter of its resolution, which is indistinguishable after the blur.</summary>
sealed unsafe partial class Backdrop : IDisposable
{
    const int Downscale = 4, ReadTarget = 0x8CA8, DrawTarget = 0x8CA9, Framebuffer = 0x8D40, ColorBuffer = 0x4000;

    /// <summary>
    /// One triangle covers the whole target without a vertex buffer. Vertex IDs 0, 1 and 2 give at
    /// = (0,0), (2,0) and (0,2), hence positions (-1,-1), (3,-1) and (-1,3); in the visible part,
    /// at runs from 0 to 1.
    /// </summary>
    const string Vertex = """
        #version 330
        out vec2 at;
        void main()
        {
            at = vec2((gl_VertexID & 1) * 2, (gl_VertexID >> 1) * 2);
            gl_Position = vec4(at * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    /// <summary>Nine-tap Gaussian blur along one axis.</summary>
    const string Fragment = """
        #version 330
        in vec2 at;
        uniform sampler2D picture;
        uniform vec2 direction;
        out vec4 result;
        void main()
        {
            vec3 sum = vec3(0.0);
            float weights = 0.0;
            for (int i = -4; i <= 4; i++)
            {
                float weight = exp(-0.28 * float(i * i));
                sum += texture(picture, at + direction * float(i)).rgb * weight;
                weights += weight;
            }
            result = vec4(sum / weights, 1.0);
        }
        """;

    readonly uint program = ShaderCode.Load(Vertex, Fragment), emptyArray = Rlgl.LoadVertexArray();
    readonly int direction;
    BlurTarget? copy, across, down;

    public Backdrop() => direction = ShaderCode.Find(program, "direction");

    /// <summary>The result of the last <see cref="Blur"/>, origin at the lower left.</summary>
    public uint Texture => down!.Texture;

    /// <summary>Creates the render targets for a viewport. This is slow, so call it before the first blur.</summary>
    [MemberNotNull(nameof(copy), nameof(across), nameof(down))]
    public void Fit(PixelBox viewport)
    {
        // Before the first call copy is null, so the widths compare unequal and the targets are
        // built.
        if (copy?.Width == viewport.Width && copy.Height == viewport.Height && across != null && down != null) return;
        FreeTargets();
        copy = new(viewport.Width, viewport.Height);
        // A 1920 by 1080 viewport gives 480 by 270. A side below 4 would divide to 0, hence the
        // minimum of 1.
        across = new(Math.Max(1, viewport.Width / Downscale), Math.Max(1, viewport.Height / Downscale));
        down = new(across.Width, across.Height);
    }

    /// <summary>Blurs the screen into <see cref="Texture"/>.</summary>
    /// <param name="softness">In pixels.</param>
    public void Blur(PixelBox viewport, float softness)
    {
        Fit(viewport);
        var screen = Rlgl.GetActiveFramebuffer();
        Rlgl.BindFramebuffer(ReadTarget, screen);
        Rlgl.BindFramebuffer(DrawTarget, copy.Id);
        CopyPixels(viewport.X, viewport.Y, viewport.Right, viewport.Top, 0, 0, viewport.Width, viewport.Height, ColorBuffer);

        // The shader's weights, exp(-0.28 i²), have a standard deviation of about 1.34 taps, which
        // at 0.75 softness per tap is about one softness. A softness of 8 puts the taps 6 screen
        // pixels apart and reaches 24 to each side.
        const float StepPerSoftness = 0.75f;
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableShader(program);
        // An OpenGL core profile draws nothing without a bound vertex array, even if the shader
        // reads no attributes.
        Rlgl.EnableVertexArray(emptyArray);
        Pass(copy, across, new(StepPerSoftness * softness / copy.Width, 0));
        // Divides by the full height, not the smaller target's, because softness counts screen
        // pixels while texture coordinates span 0 to 1 at any resolution.
        Pass(across, down, new(0, StepPerSoftness * softness / copy.Height));
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        Rlgl.BindFramebuffer(Framebuffer, screen);
    }

    public void Dispose()
    {
        FreeTargets();
        Rlgl.UnloadVertexArray(emptyArray);
        Rlgl.UnloadShaderProgram(program);
    }

    void Pass(BlurTarget from, BlurTarget to, Vector2 step)
    {
        Rlgl.BindFramebuffer(Framebuffer, to.Id);
        Rlgl.Viewport(0, 0, to.Width, to.Height);
        Rlgl.SetUniform(direction, &step, (int)ShaderUniformDataType.Vec2, 1);
        // GLSL samplers start at 0, so picture reads this slot without being set here.
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(from.Texture);
        Rlgl.DrawVertexArray(0, 3);
    }

    /// <summary>
    /// Leaves the fields pointing at freed targets, so a caller must replace them at once, as Fit
    /// does, or be finished with them, as Dispose is.
    /// </summary>
    void FreeTargets()
    {
        copy?.Free();
        across?.Free();
        down?.Free();
    }

    /// <summary>
    /// Imported directly, because the library's binding omits the arguments. Each box is given by two corners, although the
    /// library's own parameter names say width and height.
    /// </summary>
    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    private static partial void CopyPixels(int left, int bottom, int right, int top, int toLeft, int toBottom,
        int toRight, int toTop, int buffers);

    sealed class BlurTarget
    {
        public BlurTarget(int width, int height)
        {
            Width = width;
            Height = height;
            Texture = SmoothTexture.Create(width, height, null);
            Id = Rlgl.LoadFramebuffer();
            Rlgl.FramebufferAttach(Id, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        }

        public int Width { get; }

        public int Height { get; }

        public uint Texture { get; }

        public uint Id { get; }

        public void Free()
        {
            Rlgl.UnloadFramebuffer(Id);
            Rlgl.UnloadTexture(Texture);
        }
    }
}
