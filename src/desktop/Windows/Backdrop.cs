using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quarnel.Desktop.Windows;

/// <summary>Blurs what is on the screen, at a quarter of its size: nobody sees the difference.</summary>
sealed unsafe partial class Backdrop : IDisposable
{
    const int Smaller = 4, ReadTarget = 0x8CA8, DrawTarget = 0x8CA9, Framebuffer = 0x8D40, ColorBuffer = 0x4000;

    const string Vertex = """
        #version 330
        out vec2 at;
        void main()
        {
            at = vec2((gl_VertexID & 1) * 2, (gl_VertexID >> 1) * 2);
            gl_Position = vec4(at * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    /// <summary>Nine samples in a row, weighted by a bell that is three steps wide on each side.</summary>
    const string Fragment = """
        #version 330
        in vec2 at;
        uniform sampler2D picture;
        uniform vec2 way;
        out vec4 result;
        void main()
        {
            vec3 sum = vec3(0.0);
            float weights = 0.0;
            for (int i = -4; i <= 4; i++)
            {
                float weight = exp(-0.28 * float(i * i));
                sum += texture(picture, at + way * float(i)).rgb * weight;
                weights += weight;
            }
            result = vec4(sum / weights, 1.0);
        }
        """;

    readonly uint program = ShaderCode.Load(Vertex, Fragment), nothing = Rlgl.LoadVertexArray();
    readonly int way;
    Target? copy, across, down;

    public Backdrop() => way = ShaderCode.Find(program, "way");

    /// <summary>Makes its textures for a picture of that size. It takes a while, so it is done before they are needed.</summary>
    [MemberNotNull(nameof(copy), nameof(across), nameof(down))]
    public void Fit(PixelBox picture)
    {
        if (copy?.Width == picture.Width && copy.Height == picture.Height && across != null && down != null) return;
        FreeTargets();
        copy = new(picture.Width, picture.Height);
        across = new(Math.Max(1, picture.Width / Smaller), Math.Max(1, picture.Height / Smaller));
        down = new(across.Width, across.Height);
    }

    /// <summary>A texture with the blurred picture, its lower left corner at 0,0.</summary>
    /// <param name="softness">In pixels.</param>
    public uint Blur(PixelBox picture, float softness)
    {
        Fit(picture);
        var screen = Rlgl.GetActiveFramebuffer();
        Rlgl.BindFramebuffer(ReadTarget, screen);
        Rlgl.BindFramebuffer(DrawTarget, copy.Id);
        CopyPixels(picture.X, picture.Y, picture.Width, picture.Height, 0, 0, picture.Width, picture.Height, ColorBuffer);

        const float StepPerSoftness = 0.75f;
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableShader(program);
        Rlgl.EnableVertexArray(nothing);
        Pass(copy, across, new(StepPerSoftness * softness / copy.Width, 0));
        Pass(across, down, new(0, StepPerSoftness * softness / copy.Height));
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        Rlgl.BindFramebuffer(Framebuffer, screen);
        return down.Texture;
    }

    public void Dispose()
    {
        FreeTargets();
        Rlgl.UnloadVertexArray(nothing);
        Rlgl.UnloadShaderProgram(program);
    }

    void Pass(Target from, Target to, Vector2 step)
    {
        Rlgl.BindFramebuffer(Framebuffer, to.Id);
        Rlgl.Viewport(0, 0, to.Width, to.Height);
        Rlgl.SetUniform(way, &step, (int)ShaderUniformDataType.Vec2, 1);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(from.Texture);
        Rlgl.DrawVertexArray(0, 3);
    }

    void FreeTargets()
    {
        copy?.Free();
        across?.Free();
        down?.Free();
    }

    /// <summary>The library's binding of this call lacks its arguments.</summary>
    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    private static partial void CopyPixels(int x, int y, int width, int height, int toX, int toY, int toWidth,
        int toHeight, int buffers);

    sealed class Target
    {
        public Target(int width, int height)
        {
            (Width, Height) = (width, height);
            Texture = SmoothTexture.Make(width, height, null);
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
