using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>A texture with one row for each moving thing: its light, its tints and where its bones are in the world.</summary>
sealed unsafe class PoseSheet : IDisposable
{
    const int FirstTint = 3, FirstBone = FirstTint + FigureRenderer.MostTints, Columns = FirstBone + 3 * FigureRenderer.MostBones;

    /// <summary>What the shaders must know of the columns.</summary>
    public static readonly string[] Defines = [$"FIRST_TINT {FirstTint}", $"FIRST_BONE {FirstBone}"];

    Vector4[] texels = [];
    int textureRows;

    public uint Texture { get; private set; }

    public int Count { get; private set; }

    /// <summary>Begins a frame with a first row for what stands in the world as it is.</summary>
    public void Begin()
    {
        Count = 0;
        var row = Take(Vector4.UnitW, default);
        SetBone(row, 0, Matrix4x4.Identity);
    }

    /// <summary>Takes a row.</summary>
    /// <param name="glow">Light that the thing gives by itself, and its opacity.</param>
    /// <param name="lamps">The light of lamps where it is, and where most of it comes from.</param>
    public int Take(Vector4 glow, (Vector3 Color, Vector3 Way) lamps)
    {
        if ((Count + 1) * Columns > texels.Length) Array.Resize(ref texels, Math.Max(64 * Columns, texels.Length * 2));
        var row = texels.AsSpan(Count * Columns, Columns);
        (row[0], row[1], row[2]) = (glow, new(lamps.Color, 0), new(lamps.Way, 0));
        row[FirstTint..FirstBone].Fill(Vector4.One);
        return Count++;
    }

    public void SetTint(int row, int slot, Vector4 tint) => texels[row * Columns + FirstTint + slot] = tint;

    public void SetBone(int row, int bone, in Matrix4x4 place)
    {
        var at = texels.AsSpan(row * Columns + FirstBone + 3 * bone, 3);
        at[0] = new(place.M11, place.M21, place.M31, place.M41);
        at[1] = new(place.M12, place.M22, place.M32, place.M42);
        at[2] = new(place.M13, place.M23, place.M33, place.M43);
    }

    /// <summary>Brings the rows to the graphics card.</summary>
    public void End()
    {
        fixed (Vector4* data = texels)
        {
            var rows = texels.Length / Columns;
            if (rows > textureRows)
            {
                Dispose();
                Texture = Rlgl.LoadTexture(null, Columns, rows, PixelFormat.UncompressedR32G32B32A32, 1);
                textureRows = rows;
            }
            Rlgl.UpdateTexture(Texture, 0, 0, Columns, Count, PixelFormat.UncompressedR32G32B32A32, data);
        }
    }

    public void Dispose()
    {
        if (Texture != 0) Rlgl.UnloadTexture(Texture);
    }
}
