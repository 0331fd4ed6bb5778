/*
 * Turns canvas quads into textured quads in the batch, four vertices at a time. Sprites are
 * rasterized through a cache kept on the sprite itself, while stages and render textures supply a
 * texture directly. Corners 0 and 2 of a quad must be opposite each other, because sizes and
 * centers are computed from them.
 */
using System.Numerics;
using Quarnel.Desktop.Venue;
using Quarnel.Engine;

namespace Quarnel.Desktop.Windows;

/// <summary>Draws sprites, stages, render textures and drop shadows.</summary>
sealed class PicturePainter(Atlas atlas, QuadBatch batch, VenuePainter venue)
{
    /// <summary>How far a shadow extends beyond its sprite, as a multiple of its softness.</summary>
    public const int ShadowReach = 3;

    /// <summary>
    /// A null picture gives a plain quad in the vertex colors. A sprite without a drawing, or a
    /// target without a texture, draws nothing.
    /// </summary>
    public void Draw(Picture? picture, ReadOnlySpan<CanvasVertex> corners, in Placement placement)
    {
        if (corners.IsEmpty) return;
        if (picture is Sprite sprite && Drawn(sprite) is { } drawn) Draw(drawn, sprite.Detail, corners, placement);
        else if (picture is RenderTexture target && TextureOf(target, placement) is { } view) Draw(view, corners, placement);
        else if (picture == null) Draw(atlas.White, corners, placement);
    }

    /// <summary>
    /// A stage is looked up by its size in pixels on screen. Otherwise the handle counts only if it
    /// holds a uint.
    /// </summary>
    uint? TextureOf(RenderTexture target, in Placement placement) => target.Stage is { } stage
        ? venue.Stages.Find(stage, placement.Pixels(target.Size.X), placement.Pixels(target.Size.Y))
        : target.Handle as uint?;

    void Draw(uint texture, ReadOnlySpan<CanvasVertex> corners, in Placement placement)
    {
        for (var i = 0; i < corners.Length; i += 4)
        {
            var quad = batch.Add(texture, placement.Clip);
            for (var j = 0; j < 4; j++)
            {
                ref readonly var corner = ref corners[i + j];
                var point = Vector2.Transform(corner.Position, placement.ToPixels);
                quad[j] = new QuadVertex(point, corner.At, corner.Color, placement.Effect);
            }
        }
    }

    void Draw(DrawnSprite drawn, float detail, ReadOnlySpan<CanvasVertex> corners, in Placement placement)
    {
        var size = SizeOf(corners);
        // The cache may return another size than requested. That only changes sharpness, because
        // the texture coordinates below are fractions of the patch. Detail likewise affects the
        // resolution, not the size on screen.
        var (_, patch) = drawn.Drawings.Get(new(placement.Pixels(size.X * detail), placement.Pixels(size.Y * detail)));
        // Snaps the point where the sprite's At is (0, 0) and uses that one shift for every quad,
        // so that adjoining quads stay joined.
        var toPixels = placement.Snapped(corners[0].Position - corners[0].At * size);
        for (var i = 0; i < corners.Length; i += 4)
        {
            var quad = batch.Add(atlas.Use(patch), placement.Clip);
            for (var j = 0; j < 4; j++)
            {
                ref readonly var corner = ref corners[i + j];
                // At.Y counts upward but patch rows count downward: 0.25 in a patch 40 high is row
                // 30.
                var at = patch.At(corner.At.X * patch.Width, (1 - corner.At.Y) * patch.Height);
                quad[j] = new QuadVertex(Vector2.Transform(corner.Position, toPixels), at, corner.Color, placement.Effect);
            }
        }
    }

    /// <summary>
    /// Draws a single quad from the first four corners, however many there are.
    /// </summary>
    public void DrawShadow(Picture picture, ReadOnlySpan<CanvasVertex> corners, in Placement placement, float softness)
    {
        if (corners.IsEmpty || picture is not Sprite sprite || Drawn(sprite) is not { } drawn) return;
        var size = SizeOf(corners);
        var soft = placement.Pixels(softness);
        var (made, patch) = drawn.Drawings.Get(new(placement.Pixels(size.X), placement.Pixels(size.Y), Softness: soft));
        // The margin as a fraction of the sprite, taken from the size actually returned: softness
        // 4 at 100 by 40 gives (0.12, 0.3).
        var reach = new Vector2(ShadowReach * soft) / new Vector2(made.Width, made.Height);
        var center = (corners[0].At + corners[2].At) / 2;
        var quad = batch.Add(atlas.Use(patch), placement.Clip);
        for (var i = 0; i < 4; i++)
        {
            var outward = new Vector2(MathF.Sign(corners[i].At.X - center.X), MathF.Sign(corners[i].At.Y - center.Y)) * reach;
            // Maps the widened quad onto the whole patch. With a reach of 0.12, At.X = 1 moves out
            // to 1.12 and becomes (1.12 + 0.12) / 1.24 = 1.
            var inPatch = (corners[i].At + outward + reach) / (Vector2.One + 2 * reach);
            var at = patch.At(inPatch.X * patch.Width, (1 - inPatch.Y) * patch.Height);
            var point = Vector2.Transform(corners[i].Position + outward * size, placement.ToPixels);
            quad[i] = new QuadVertex(point, at, corners[i].Color, 0);
        }
    }

    DrawnSprite? Drawn(Sprite sprite)
    {
        // A drawing cached for another atlas is replaced, since its patches belong there.
        if (sprite.Handle is DrawnSprite drawn && drawn.Drawings.Atlas == atlas) return drawn;
        if (venue.FindDrawing(sprite) is not { } drawing) return null;
        drawn = new DrawnSprite(drawing, sprite.Size, atlas);
        sprite.Handle = drawn;
        return drawn;
    }

    /// <summary>The size of the whole sprite in canvas units, derived from its least stretched quad.</summary>
    static Vector2 SizeOf(ReadOnlySpan<CanvasVertex> corners)
    {
        var size = new Vector2(float.MaxValue);
        for (var i = 0; i < corners.Length; i += 4)
        {
            var direction = Vector2.Abs(corners[i + 2].Position - corners[i].Position);
            var part = Vector2.Abs(corners[i + 2].At - corners[i].At);
            // A quad 30 units wide showing a quarter of the sprite suggests a width of 120. A
            // stretched middle part suggests more, so the minimum wins. Slivers are skipped to
            // avoid dividing by almost nothing.
            if (part.X > 1e-4f && direction.X > 0) size.X = Math.Min(size.X, direction.X / part.X);
            if (part.Y > 1e-4f && direction.Y > 0) size.Y = Math.Min(size.Y, direction.Y / part.Y);
        }
        // Also bounds an axis for which no quad qualified and which is still at float.MaxValue.
        return Vector2.Min(size, new(4000));
    }
}
