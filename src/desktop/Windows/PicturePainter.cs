using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Desktop.Windows;

/// <summary>Puts pictures and their shadows down.</summary>
sealed class PicturePainter(Atlas atlas, QuadBatch batch)
{
    /// <summary>A shadow reaches that many times its softness beyond the picture.</summary>
    public const int ShadowReach = 3;

    public void Draw(Picture? picture, ReadOnlySpan<CanvasVertex> corners, in Spot spot)
    {
        if (corners.IsEmpty) return;
        if (picture is Sprite sprite) Draw(Drawn(sprite), sprite.Detail, corners, spot);
        else if (picture is RenderTexture { Handle: uint view }) Draw(view, corners, spot);
        else if (picture == null) Draw(atlas.White, corners, spot);
    }

    void Draw(uint texture, ReadOnlySpan<CanvasVertex> corners, in Spot spot)
    {
        for (var i = 0; i < corners.Length; i += 4)
        {
            var quad = batch.Add(texture, spot.Clip);
            for (var j = 0; j < 4; j++)
            {
                ref readonly var corner = ref corners[i + j];
                quad[j] = new Corner(Vector2.Transform(corner.Position, spot.ToPixels), corner.At, corner.Color, spot.Manner);
            }
        }
    }

    void Draw(DrawnSprite drawn, float detail, ReadOnlySpan<CanvasVertex> corners, in Spot spot)
    {
        var size = SizeOf(corners);
        var (_, patch) = drawn.Drawings.Get(new(spot.Pixels(size.X * detail), spot.Pixels(size.Y * detail)));
        var toPixels = spot.Settled(corners[0].Position - corners[0].At * size);
        for (var i = 0; i < corners.Length; i += 4)
        {
            var quad = batch.Add(atlas.Use(patch), spot.Clip);
            for (var j = 0; j < 4; j++)
            {
                ref readonly var corner = ref corners[i + j];
                var at = patch.At(corner.At.X * patch.Width, (1 - corner.At.Y) * patch.Height);
                quad[j] = new Corner(Vector2.Transform(corner.Position, toPixels), at, corner.Color, spot.Manner);
            }
        }
    }

    public void DrawShadow(Picture picture, ReadOnlySpan<CanvasVertex> corners, in Spot spot, float softness)
    {
        if (corners.IsEmpty || picture is not Sprite sprite) return;
        var drawn = Drawn(sprite);
        var size = SizeOf(corners);
        var soft = spot.Pixels(softness);
        var (made, patch) = drawn.Drawings.Get(new(spot.Pixels(size.X), spot.Pixels(size.Y), Softness: soft));
        var reach = new Vector2(ShadowReach * soft) / new Vector2(made.Width, made.Height);
        var middle = (corners[0].At + corners[2].At) / 2;
        var quad = batch.Add(atlas.Use(patch), spot.Clip);
        for (var i = 0; i < 4; i++)
        {
            var outward = new Vector2(MathF.Sign(corners[i].At.X - middle.X), MathF.Sign(corners[i].At.Y - middle.Y)) * reach;
            var inPatch = (corners[i].At + outward + reach) / (Vector2.One + 2 * reach);
            var at = patch.At(inPatch.X * patch.Width, (1 - inPatch.Y) * patch.Height);
            quad[i] = new Corner(Vector2.Transform(corners[i].Position + outward * size, spot.ToPixels), at, corners[i].Color, 0);
        }
    }

    DrawnSprite Drawn(Sprite sprite)
    {
        if (sprite.Handle is DrawnSprite drawn && drawn.Drawings.Atlas == atlas) return drawn;
        drawn = new DrawnSprite(sprite, atlas);
        sprite.Handle = drawn;
        return drawn;
    }

    /// <summary>The size of the whole picture in canvas units, judged by its least stretched part.</summary>
    static Vector2 SizeOf(ReadOnlySpan<CanvasVertex> corners)
    {
        var size = new Vector2(float.MaxValue);
        for (var i = 0; i < corners.Length; i += 4)
        {
            var way = Vector2.Abs(corners[i + 2].Position - corners[i].Position);
            var part = Vector2.Abs(corners[i + 2].At - corners[i].At);
            if (part.X > 1e-4f && way.X > 0) size.X = Math.Min(size.X, way.X / part.X);
            if (part.Y > 1e-4f && way.Y > 0) size.Y = Math.Min(size.Y, way.Y / part.Y);
        }
        return Vector2.Min(size, new(4000));
    }
}
