using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarnel.Engine;

/// <summary>Something flat that can be put on a window. Drawing keeps what it needs of it in <see cref="Handle"/>.</summary>
public abstract class Picture(string name)
{
    public string Name { get; } = name;

    /// <summary>Width and height in canvas units at native size.</summary>
    public abstract Vector2 Size { get; }

    /// <summary>What stays unstretched at left, bottom, right and top when the picture is used in nine parts.</summary>
    public virtual Vector4 Border => default;

    /// <summary>Whatever the drawing side keeps for this picture.</summary>
    public object? Handle { get; set; }

    public override string ToString() => Name;
}

/// <summary>A vector picture, drawn as sharp as the screen is.</summary>
public sealed class Sprite(string name, Vector2 size, Vector4 border, byte[] drawing) : Picture(name)
{
    public override Vector2 Size => size;

    public override Vector4 Border => border;

    /// <summary>The vector drawing, in a form that the drawing side reads.</summary>
    public byte[] Drawing { get; } = drawing;

    /// <summary>How finely it is drawn, as a part of the screen's fineness: little is enough for a glow.</summary>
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

/// <summary>What a camera drew, for a window to show.</summary>
public sealed class RenderTexture(string name, int width, int height) : Picture(name)
{
    public override Vector2 Size => new(width, height);
}
