/*
 * Renders a furnished map, or a section of it, to a PNG file. Save is the way in: it creates the
 * drawing, paints layer by layer from the ground up to the points, and encodes the bitmap. The
 * order matters, since later layers cover earlier ones. Drawing methods work in layout units, with
 * a Vector2's Y holding the layout's z, and At converts to pixels. The caller keeps ownership of
 * the map.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using SkiaSharp;

namespace Quarnel.Pack.Layouts;

/// <summary>Draws a top-down plan of a map: x points right and z up, as in the layout file.</summary>
sealed class PlanDrawing : IDisposable
{
    /// <summary>
    /// Pixels per layout unit, and the border in layout units around a whole map.
    /// </summary>
    const int Unit = 22, Margin = 2;
    /// <summary>
    /// The number of navigation areas probed, which must not exceed the number of ground colours.
    /// </summary>
    const int Areas = 8;

    /// <summary>Ground colours by navigation area.</summary>
    static readonly string[] grounds = ["D8EFC4", "D8EFC4", "D8EFC4", "B9C2CB", "E9D98F", "C9E6F5", "F3CFE0", "9AA4AE"];

    /// <summary>The heights at which to probe for ground.</summary>
    static readonly float[] heights = [0, 4, 8, -4, 12];

    /// <summary>
    /// Shared by all drawings, so Dispose leaves it alone.
    /// </summary>
    static readonly SKTypeface typeface = SKTypeface.Default;

    readonly FurnishedMap map;
    readonly Vector2 min, max;
    readonly SKBitmap bitmap;
    readonly SKCanvas canvas;

    /// <summary>
    /// Four numbers select a section; any other count draws the whole map.
    /// </summary>
    PlanDrawing(FurnishedMap map, float[] part)
    {
        this.map = map;
        (min, max) = part is [var x, var z, var width, var depth] ? (new(x, z), new(x + width, z + depth)) : BoundsOf(map);
        bitmap = new SKBitmap((int)((max.X - min.X) * Unit), (int)((max.Y - min.Y) * Unit));
        canvas = new SKCanvas(bitmap);
    }

    /// <summary>
    /// Needs at least one ground cell or point, as Aggregate throws on an empty list. Facilities do
    /// not count towards the bounds.
    /// </summary>
    static (Vector2, Vector2) BoundsOf(FurnishedMap map)
    {
        var regions = map.Layout.SaveRegionInfo;
        List<Vector2> positions =
        [
            .. regions.SelectMany(region => region.AreaMeshData).Select(cell => new Vector2(cell.x, cell.z)),
            .. regions.SelectMany(region => region.MovePointData).Select(point => Flat(LayoutText.Vector(point.StartPosition))),
        ];
        // A cell is stored by its lower corner, so the upper side needs one unit more. Cells 0 to
        // 5 give bounds from -2 to 8, which leaves 2 units free on both sides.
        return (positions.Aggregate(Vector2.Min) - new Vector2(Margin),
            positions.Aggregate(Vector2.Max) + new Vector2(Margin + 1));
    }

    /// <param name="part">x, z, width and depth of the section to draw; empty for the whole map.</param>
    public static void Save(FurnishedMap map, string path, float[] part)
    {
        using var drawing = new PlanDrawing(map, part);
        drawing.canvas.Clear(SKColors.White);
        drawing.DrawGround();
        drawing.DrawGrid();
        foreach (var region in map.Layout.SaveRegionInfo) drawing.DrawRegion(region);
        foreach (var piece in map.Facilities) drawing.DrawFacility(piece);
        // Points come in a second pass, so that no facility covers them.
        foreach (var region in map.Layout.SaveRegionInfo)
            foreach (var point in region.MovePointData)
                drawing.DrawPoint(LayoutText.Vector(point.StartPosition), point.PointType, "D1495B");
        using var file = File.Create(path);
        drawing.bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    public void Dispose()
    {
        canvas.Dispose();
        bitmap.Dispose();
    }

    /// <summary>
    /// Samples the centre of each quarter-unit square for every area. Where several areas have
    /// ground, the one with the highest number is painted last and shows.
    /// </summary>
    void DrawGround()
    {
        const float Step = 0.25f;
        for (var x = min.X; x < max.X; x += Step)
            for (var z = min.Y; z < max.Y; z += Step)
                for (var area = 0; area < Areas; area++)
                    if (IsGround(new(x + Step / 2, z + Step / 2), area))
                        DrawSquare(new(x, z), Step, grounds[area]);
    }

    /// <summary>
    /// Snapping may find ground off to the side, so a hit counts only if it lies within 0.01 units
    /// of the point horizontally. Probe heights are 4 apart and the reach is 2.2, so neighbouring
    /// probes overlap vertically.
    /// </summary>
    bool IsGround(Vector2 point, int area) => heights.Any(height =>
        map.GroundNear(new(point.X, height, point.Y), 1 << area, reach: 2.2f) is { } there &&
        Vector2.DistanceSquared(Flat(there), point) < 1e-4f);

    void DrawGrid()
    {
        // Starts at the first multiple of 5 inside the section: from -7, Ceiling(-1.4) * 5 = -5.
        for (var x = MathF.Ceiling(min.X / 5) * 5; x < max.X; x += 5)
        {
            canvas.DrawLine(At(new(x, min.Y)), At(new(x, max.Y)), Line("00000022"));
            Write($"{x}", new(x + 0.1f, min.Y + 0.2f), 10, "000000");
        }
        for (var z = MathF.Ceiling(min.Y / 5) * 5; z < max.Y; z += 5)
        {
            canvas.DrawLine(At(new(min.X, z)), At(new(max.X, z)), Line("00000022"));
            Write($"{z}", new(min.X + 0.1f, z + 0.1f), 10, "000000");
        }
    }

    void DrawRegion(RegionSaveInfo region)
    {
        // A region may have only points; Min and Max below would throw without cells.
        if (region.AreaMeshData.Count == 0) return;
        var cells = region.AreaMeshData.Select(cell => (cell.x, cell.z)).ToHashSet();
        foreach (var (x, z) in cells)
            foreach (var (toX, toZ) in ((int, int)[])[(1, 0), (0, 1), (-1, 0), (0, -1)])
            {
                // Only sides without a neighbour in the same region are drawn, which leaves the
                // outline. For cell (2, 3) and direction (1, 0), the side's middle is (3, 3.5) and
                // the line runs from (3, 3) to (3, 4).
                if (cells.Contains((x + toX, z + toZ))) continue;
                var side = new Vector2(x + 0.5f, z + 0.5f) + new Vector2(toX, toZ) / 2;
                var along = new Vector2(toZ, toX) / 2;
                canvas.DrawLine(At(side - along), At(side + along), Line("30506E", 2));
            }
        Write(region.RegionName, new(cells.Min(cell => cell.x) + 0.2f, cells.Max(cell => cell.z) + 0.3f), 13, "30506E");
    }

    void DrawFacility(PlacedFacility piece)
    {
        foreach (var square in piece.Footprint.Cells) DrawSquare(square, Footprint.CellSize, "D9975B70");
        var position = Flat(LayoutText.Vector(piece.Item.StartPosition));
        // A facility has one entry per model, all at the same position, so only the "01" model
        // writes the name, without its suffix.
        if (piece.Model.EndsWith("01", StringComparison.Ordinal))
            Write(piece.Model[..^2], position - new Vector2(0.7f, 0), 9, "7A5238");
        foreach (var (type, at, _) in piece.UsePoints) DrawPoint(at, type, "1F9E9A");
    }

    /// <summary>
    /// A rectangle starts at its top left pixel, which is the corner with the highest z because At
    /// flips that axis.
    /// </summary>
    void DrawSquare(Vector2 corner, float side, string color) =>
        canvas.DrawRect(SKRect.Create(At(corner + new Vector2(0, side)), new(side * Unit, side * Unit)), Fill(color));

    void DrawPoint(Vector3 position, NPCPointType type, string color)
    {
        canvas.DrawCircle(At(Flat(position)), 3, Fill(color));
        Write($"{(int)type}", Flat(position) + new Vector2(0.16f, -0.1f), 8, color);
    }

    void Write(string text, Vector2 at, float size, string color)
    {
        using var font = new SKFont(typeface, size);
        canvas.DrawText(text, At(at), SKTextAlign.Left, font, Fill(color));
    }

    /// <summary>
    /// Pixel rows count downwards while z points up. With min.X = -2 and max.Y = 10, position (0,
    /// 8) becomes pixel (44, 44).
    /// </summary>
    SKPoint At(Vector2 position) => new((position.X - min.X) * Unit, (max.Y - position.Y) * Unit);

    static Vector2 Flat(Vector3 position) => new(position.X, position.Z);

    /// <summary>
    /// Six-digit colours are drawn without smoothing. Ground squares are 0.25 * 22 = 5.5 pixels
    /// wide, and smoothed edges would show seams between them.
    /// </summary>
    static SKPaint Fill(string color) => new() { Color = Parse(color), IsAntialias = color.Length > 6 };

    static SKPaint Line(string color, float width = 1) =>
        new() { Color = Parse(color), IsStroke = true, StrokeWidth = width, IsAntialias = true };

    static SKColor Parse(string color)
    {
        // The packed value holds red in its lowest byte and alpha in its highest.
        var bytes = Color.Parse(color).Packed;
        return new SKColor((byte)bytes, (byte)(bytes >> 8), (byte)(bytes >> 16), (byte)(bytes >> 24));
    }
}
