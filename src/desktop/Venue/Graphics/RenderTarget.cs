using System.Numerics;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>A framebuffer with one or more textures of the same size.</summary>
sealed unsafe class RenderTarget : IDisposable
{
    /// <summary>Four 8-bit channels.</summary>
    public const PixelFormat Color = PixelFormat.UncompressedR8G8B8A8;

    /// <summary>Four half-float channels, for values above 1.</summary>
    public const PixelFormat Light = PixelFormat.UncompressedR16G16B16A16;

    /// <summary>One 32-bit float channel.</summary>
    public const PixelFormat Number = PixelFormat.UncompressedR32;

    readonly uint framebuffer;
    readonly uint[] textures;
    int usedWidth, usedHeight;

    public RenderTarget(int width, int height, bool withDepth, params ReadOnlySpan<PixelFormat> formats)
    {
        Width = width;
        Height = height;
        framebuffer = Rlgl.LoadFramebuffer();
        textures = new uint[formats.Length];
        for (var i = 0; i < formats.Length; i++)
        {
            textures[i] = Rlgl.LoadTexture(null, width, height, formats[i], 1);
            Attach(textures[i], (FramebufferAttachType)i);
        }
        if (withDepth)
        {
            Depth = Rlgl.LoadTextureDepth(width, height, false);
            Attach(Depth, FramebufferAttachType.Depth);
        }
        Rlgl.EnableFramebuffer(framebuffer);
        if (formats.Length > 1) Rlgl.ActiveDrawBuffers(formats.Length);
        Rlgl.DisableFramebuffer();
    }

    public int Width { get; }

    public int Height { get; }

    public Vector2 Size => new(Width, Height);

    public uint Depth { get; }

    public uint this[int index] => textures[index];

    /// <summary>Enables linear filtering on the first <paramref name="count"/> textures.</summary>
    public RenderTarget Smooth(int count = 1)
    {
        foreach (var texture in textures.AsSpan(0, count))
        {
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        }
        return this;
    }

    /// <summary>Makes texture coordinates wrap around.</summary>
    public RenderTarget Repeating()
    {
        foreach (var texture in textures) Wrap(texture, Rlgl.TEXTURE_WRAP_REPEAT);
        return this;
    }

    /// <summary>Binds the target for drawing.</summary>
    public RenderTarget Begin() => Begin(Width, Height);

    /// <summary>Binds the target and limits drawing to its lower left part.</summary>
    public RenderTarget Begin(int width, int height)
    {
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, width, height);
        usedWidth = width;
        usedHeight = height;
        return this;
    }

    /// <summary>Clears the part selected by the last <see cref="Begin(int, int)"/>.</summary>
    public void Clear(byte value = 0)
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(0, 0, usedWidth, usedHeight);
        Rlgl.ClearColor(value, value, value, value);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableScissorTest();
    }

    public void Dispose()
    {
        foreach (var texture in textures) Rlgl.UnloadTexture(texture);
        Rlgl.UnloadFramebuffer(framebuffer); // also frees the depth texture
    }

    void Attach(uint texture, FramebufferAttachType where)
    {
        Wrap(texture, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.FramebufferAttach(framebuffer, texture, where, FramebufferAttachTextureType.Texture2D, 0);
    }

    static void Wrap(uint texture, int mode)
    {
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, mode);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, mode);
    }
}
