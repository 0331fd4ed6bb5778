/*
 * Covers floors and walls with separate pieces that vary a little in shade. Planks and Tiles lay
 * flat rectangles over a sheet that shows through the gaps as joints. Stones and Masonry share
 * LayCourses, which divides a wall into rows and calls back for each stone; the first builds on
 * one plane, the second sets each stone along a line. The pieces draw on mesh.Random, so adding or
 * moving a draw changes what follows it.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Floors and walls made of many slightly varied pieces. Floors are centered on their position.</summary>
static class Surfaces
{
    /// <summary><c>size="w d"</c>, <c>plank</c> width: planks along x, joints darker.</summary>
    public static void Planks(MeshBuilder mesh, ShapeNode shape)
    {
        var size = shape.Pair("size", Vector2.One);
        var paint = mesh.Paint;
        Base(mesh, size, Lit(paint, 0.8f));
        // Rounds to whole rows and then fits the width: a depth of 1 with planks of 0.34 gives 3
        // rows of 0.333.
        var rows = Math.Max(1, (int)MathF.Round(size.Y / shape.Number("plank", 0.34f)));
        var width = size.Y / rows;
        for (var row = 0; row < rows; row++)
        {
            // Starting each row up to 1.8 before the edge staggers the joints, and leaves more
            // than 0.6 of the first 2.4 long plank in view on a floor at least that long.
            for (var x = -mesh.Random.NextSingle() * 1.8f; x < size.X; x += 2.4f)
            {
                var (from, to) = (MathF.Max(0, x) + 0.006f, MathF.Min(size.X, x + 2.4f) - 0.006f);
                // Skips a remnant at the edge that is no wider than its joints.
                if (to <= from) continue;
                mesh.Paint = Varied(mesh, paint, 0.03f);
                var (near, far) = (row * width + 0.008f, (row + 1) * width - 0.008f);
                mesh.Level(new Vector2(from, near) - size / 2, new Vector2(to, far) - size / 2);
            }
        }
    }

    /// <summary><c>size="w d"</c>, <c>tile</c> length, <c>second</c> color of every other tile, <c>joint</c> color.</summary>
    public static void Tiles(MeshBuilder mesh, ShapeNode shape)
    {
        var size = shape.Pair("size", Vector2.One);
        var paint = mesh.Paint;
        var second = shape.Paint("second", paint);
        Base(mesh, size, shape.Paint("joint", Lit(paint, 0.9f)));
        var tile = shape.Number("tile", 0.9f);
        var (columns, rows) = (Math.Max(1, (int)MathF.Round(size.X / tile)), Math.Max(1, (int)MathF.Round(size.Y / tile)));
        // Stretches the tiles to fill the floor exactly: a side of 2 with tiles of 0.9 gets 2
        // tiles of 1.
        var step = size / new Vector2(columns, rows);
        // Taken off on every side of a tile, so neighbors are 0.025 apart.
        var gap = new Vector2(0.0125f);
        for (var column = 0; column < columns; column++)
        {
            for (var row = 0; row < rows; row++)
            {
                mesh.Paint = Varied(mesh, (column + row) % 2 == 0 ? paint : second, 0.006f);
                var from = new Vector2(column, row) * step - size / 2;
                mesh.Level(from + gap, from + step - gap);
            }
        }
    }

    /// <summary>
    /// <c>size="w h"</c>, <c>stone="w h"</c>, <c>depth</c>, <c>joint</c>, <c>uneven</c> (color variation in percent): a stone or
    /// brick wall that faces +z and extends along +x.
    /// </summary>
    public static void Stones(MeshBuilder mesh, ShapeNode shape)
    {
        var (size, depth, paint) = (shape.Pair("size", Vector2.One), shape.Number("depth", 0.06f), mesh.Paint);
        mesh.Paint = Lit(paint, 0.82f);
        mesh.Face(default, new(size.X, 0, 0), new(size.X, size.Y, 0), new(0, size.Y, 0), Vector3.UnitZ);
        // LayCourses takes the stones' color from mesh.Paint, so the darker color of the joints
        // must be gone by then.
        mesh.Paint = paint;
        LayCourses(mesh, shape, size, (low, high) => Stone(mesh, low, high, depth));
    }

    /// <summary>
    /// <c>outline</c> in x and z, <c>height</c>, and the attributes of <see cref="Stones"/>: stones that face the edge of a slab.
    /// They look to the right of the line, so a line along +x faces -z.
    /// </summary>
    public static void Masonry(MeshBuilder mesh, ShapeNode shape)
    {
        var line = Slabs.Outline(mesh, shape, closed: false);
        var lengths = line.Zip(line.Skip(1), Vector2.Distance).ToArray();
        // Keeps the place before the callback overwrites it; otherwise the transforms of the
        // stones would add up.
        var (place, depth) = (mesh.Place, shape.Number("depth", 0.2f));
        LayCourses(mesh, shape, new(lengths.Sum(), shape.Number("height", 1)), (low, high) =>
        {
            // Start is the far end of the stone, so its local x axis runs back along the line.
            // That half turn makes the front look to the right of the line.
            var (start, end) = (PointAt(high.X), PointAt(low.X));
            var along = end - start;
            var turn = Matrix4x4.CreateRotationY(MathF.Atan2(-along.Y, along.X));
            mesh.Place = turn * Matrix4x4.CreateTranslation(start.X, 0, start.Y) * place;
            // The stone spans the straight distance between its ends, so at a bend it cuts across
            // the corner.
            Stone(mesh, low with { X = 0 }, high with { X = Vector2.Distance(start, end) }, depth);
        });

        // Finds the point at a distance along the line: with segments of 2 and 3, a distance of
        // 2.5 lies 0.5 into the second. Needs at least one segment.
        Vector2 PointAt(float distance)
        {
            var i = 0;
            while (i < lengths.Length - 1 && distance > lengths[i]) distance -= lengths[i++];
            return Vector2.Lerp(line[i], line[i + 1], distance / lengths[i]);
        }
    }

    /// <summary>Divides a wall into staggered stones, and calls <paramref name="lay"/> with two corners of each.</summary>
    static void LayCourses(MeshBuilder mesh, ShapeNode shape, Vector2 size, Action<Vector2, Vector2> lay)
    {
        var stone = shape.Pair("stone", new(1.2f, 0.62f));
        var (joint, vary) = (shape.Number("joint", 0.02f), shape.Number("uneven", 4) / 100);
        var paint = mesh.Paint;
        var rows = Math.Max(1, (int)MathF.Round(size.Y / stone.Y));
        var height = size.Y / rows;
        for (var row = 0; row < rows; row++)
        {
            for (var x = 0f; x < size.X;)
            {
                // Between 0.75 and 1.25 of the nominal length. The first stone of every second row
                // is shortened to 0.6 of that, so that joints do not line up.
                var length = stone.X * (0.75f + 0.5f * mesh.Random.NextSingle()) * (x == 0 && row % 2 == 1 ? 0.6f : 1);
                // Extends the stone to the end if less than 0.4 of a stone would remain, and trims
                // one that would overrun. With stones of 1.2 in a wall of 3, a stone of 1.1 at 1.6
                // would leave 0.3, so it becomes 1.4.
                if (size.X - x - length < stone.X * 0.4f) length = size.X - x;
                mesh.Paint = Varied(mesh, paint, vary);
                var low = new Vector2(x, row * height);
                // Half a joint comes off each side, which leaves a full joint between neighbors.
                lay(low + new Vector2(joint / 2), low + new Vector2(length, height) - new Vector2(joint / 2));
                x += length;
            }
        }
    }

    /// <summary>A plate with slanted edges.</summary>
    static void Stone(MeshBuilder mesh, Vector2 low, Vector2 high, float depth)
    {
        // Limited to 30 % of the shorter side, so the front keeps at least 40 % of it however deep
        // the stone is.
        var slant = MathF.Min(depth, MathF.Min(high.X - low.X, high.Y - low.Y) * 0.3f);
        Vector3[] outer = [new(low, 0), new(high.X, low.Y, 0), new(high, 0), new(low.X, high.Y, 0)];
        // Entry i points out of the side from corner i to the next; a corner moves inward against
        // both sides that meet there.
        Vector3[] directions = [-Vector3.UnitY, Vector3.UnitX, Vector3.UnitY, -Vector3.UnitX];
        var face = outer.Select((corner, i) =>
            mesh.Vertex(corner - (directions[i] + directions[(i + 3) % 4]) * slant + new Vector3(0, 0, depth),
                Vector3.UnitZ)).ToArray();
        mesh.Quad(face[0], face[1], face[2], face[3]);
        for (var i = 0; i < 4; i++)
        {
            var normal = directions[i] + new Vector3(0, 0, 0.4f);
            // Reuses the front's vertices, whose normals face +z, so the shading runs smoothly
            // from the slanted edge into the front.
            mesh.Quad(mesh.Vertex(outer[i], normal), mesh.Vertex(outer[(i + 1) % 4], normal), face[(i + 1) % 4], face[i]);
        }
    }

    static void Base(MeshBuilder mesh, Vector2 size, Paint joint)
    {
        var paint = mesh.Paint;
        mesh.Paint = joint;
        // Lies slightly below the pieces, so that the surfaces do not coincide.
        mesh.Level(-size / 2, size / 2, -0.004f);
        mesh.Paint = paint;
    }

    /// <summary>
    /// A part of 0.03 gives a factor between 0.97 and 1.03. Callers pass the base paint and not the
    /// last varied one, so the shades do not drift.
    /// </summary>
    static Paint Varied(MeshBuilder mesh, Paint paint, float part) => Lit(paint, 1 + (mesh.Random.NextSingle() * 2 - 1) * part);

    static Paint Lit(Paint paint, float light) => paint with { Color = paint.Color.Lit(light) };
}
