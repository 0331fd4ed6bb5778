using System.Numerics;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>One or more textures of the same size to draw into.</summary>
sealed unsafe class Target : IDisposable
{
    /// <summary>Four parts from 0 to 1.</summary>
    public const PixelFormat Color = PixelFormat.UncompressedR8G8B8A8;

    /// <summary>Four parts that may be brighter than 1.</summary>
    public const PixelFormat Light = PixelFormat.UncompressedR16G16B16A16;

    /// <summary>One exact number.</summary>
    public const PixelFormat Number = PixelFormat.UncompressedR32;

    readonly uint frame;
    readonly uint[] textures;
    int usedWidth, usedHeight;

    public Target(int width, int height, bool withDepth, params ReadOnlySpan<PixelFormat> formats)
    {
        (Width, Height) = (width, height);
        frame = Rlgl.LoadFramebuffer();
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
        Rlgl.EnableFramebuffer(frame);
        if (formats.Length > 1) Rlgl.ActiveDrawBuffers(formats.Length);
        Rlgl.DisableFramebuffer();
    }

    public int Width { get; }

    public int Height { get; }

    public Vector2 Size => new(Width, Height);

    public uint Depth { get; }

    public uint this[int index] => textures[index];

    /// <summary>Reads between the texels of the first textures are mixed.</summary>
    public Target Smooth(int count = 1)
    {
        foreach (var texture in textures.AsSpan(0, count))
        {
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        }
        return this;
    }

    /// <summary>Reads beyond one side go on at the other.</summary>
    public Target Endless()
    {
        foreach (var texture in textures) Wrap(texture, Rlgl.TEXTURE_WRAP_REPEAT);
        return this;
    }

    /// <summary>Drawing goes here from now on.</summary>
    public Target Begin() => Begin(Width, Height);

    /// <summary>Drawing goes into a part at the lower left from now on.</summary>
    public Target Begin(int width, int height)
    {
        Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, width, height);
        (usedWidth, usedHeight) = (width, height);
        return this;
    }

    /// <summary>Empties the part that is drawn into.</summary>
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
        Rlgl.UnloadFramebuffer(frame); // takes the depth with it
    }

    void Attach(uint texture, FramebufferAttachType where)
    {
        Wrap(texture, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.FramebufferAttach(frame, texture, where, FramebufferAttachTextureType.Texture2D, 0);
    }

    static void Wrap(uint texture, int how)
    {
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, how);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, how);
    }
}
