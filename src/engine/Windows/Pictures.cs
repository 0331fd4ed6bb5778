using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarnel.Engine;

/// <summary>Base class of what an <see cref="Image"/> can show: sprites, skins and render textures.</summary>
public abstract class Picture(string name)
{
    public string Name { get; } = name;

    /// <summary>The native size in canvas units.</summary>
    public abstract Vector2 Size { get; }

    /// <summary>The nine-slice border: left, bottom, right, top.</summary>
    public virtual Vector4 Border => default;

    /// <summary>The renderer's cached data for this picture.</summary>
    public object? Handle { get; set; }

    public override string ToString() => Name;
}

/// <summary>A vector picture, rasterized at screen resolution.</summary>
public class Sprite(string name, Vector2 size, Vector4 border, byte[] drawing) : Picture(name)
{
    public override Vector2 Size => size;

    public override Vector4 Border => border;

    /// <summary>The serialized vector drawing, read by the renderer.</summary>
    public byte[] Drawing { get; } = drawing;

    /// <summary>Raster resolution as a fraction of the screen's. A glow needs very little.</summary>
    public float Detail { get; init; } = 1;

    public byte[] ToBytes()
    {
        var numbers = new[] { Size.X, Size.Y, Border.X, Border.Y, Border.Z, Border.W, Detail };
        return [.. MemoryMarshal.AsBytes<float>(numbers), .. Drawing];
    }

    public static Sprite FromBytes(string name, ReadOnlySpan<byte> bytes)
    {
        const int Head = 7 * sizeof(float);
        var numbers = MemoryMarshal.Cast<byte, float>(bytes[..Head]);
        var border = new Vector4(numbers[2], numbers[3], numbers[4], numbers[5]);
        return new Sprite(name, new(numbers[0], numbers[1]), border, bytes[Head..].ToArray()) { Detail = numbers[6] };
    }
}

/// <summary>A camera's render target that an image can show.</summary>
public sealed class RenderTexture(string name, int width, int height) : Picture(name)
{
    public override Vector2 Size => new(width, height);

    /// <summary>The stage that it shows, if any. A stage is rendered on demand, at the resolution of the screen.</summary>
    public Stage? Stage { get; init; }
}
