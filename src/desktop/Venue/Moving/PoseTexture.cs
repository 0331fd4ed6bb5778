using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>A texture with one row per moving object: its lighting, its tints and its bone matrices in world space.</summary>
sealed unsafe class PoseTexture : IDisposable
{
    const int FirstTint = 3, FirstBone = FirstTint + FigureRenderer.MaxTints, Columns = FirstBone + 3 * FigureRenderer.MaxBones;

    /// <summary>The column layout, for the shaders.</summary>
    public static readonly string[] Defines = [$"FIRST_TINT {FirstTint}", $"FIRST_BONE {FirstBone}"];

    Vector4[] texels = [];
    int textureRows;

    public uint Texture { get; private set; }

    public int Count { get; private set; }

    /// <summary>Starts a frame. Row 0 is the identity pose, for geometry that is already in world space.</summary>
    public void Begin()
    {
        Count = 0;
        var row = AddRow(Vector4.UnitW, default);
        SetBone(row, 0, Matrix4x4.Identity);
    }

    /// <summary>Adds a row and returns its index.</summary>
    /// <param name="glow">Emitted light in xyz, opacity in w.</param>
    /// <param name="lamps">Lamp light at the object and its dominant direction.</param>
    public int AddRow(Vector4 glow, (Vector3 Color, Vector3 Direction) lamps)
    {
        if ((Count + 1) * Columns > texels.Length) Array.Resize(ref texels, Math.Max(64 * Columns, texels.Length * 2));
        var row = texels.AsSpan(Count * Columns, Columns);
        row[0] = glow;
        row[1] = new(lamps.Color, 0);
        row[2] = new(lamps.Direction, 0);
        row[FirstTint..FirstBone].Fill(Vector4.One);
        return Count++;
    }

    public void SetTint(int row, int slot, Vector4 tint) => texels[row * Columns + FirstTint + slot] = tint;

    public void SetBone(int row, int bone, in Matrix4x4 toWorld)
    {
        var at = texels.AsSpan(row * Columns + FirstBone + 3 * bone, 3);
        at[0] = new(toWorld.M11, toWorld.M21, toWorld.M31, toWorld.M41);
        at[1] = new(toWorld.M12, toWorld.M22, toWorld.M32, toWorld.M42);
        at[2] = new(toWorld.M13, toWorld.M23, toWorld.M33, toWorld.M43);
    }

    /// <summary>Uploads the rows to the GPU.</summary>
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
