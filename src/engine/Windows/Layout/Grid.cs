/*
 * Derives the column count from the width in both MeasureHeight and Arrange, so the measured rows
 * match the placed ones, and gives children the cell size whatever size they want.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Arranges children in equal cells, row by row from the upper left.</summary>
public sealed class Grid() : LayoutGroup(Align.TopLeft)
{
    Vector2 cell = new(100);
    int columns;

    /// <summary>The size of each child.</summary>
    public Vector2 Cell { get => cell; set => Set(ref cell, value); }

    /// <summary>The number of columns; 0 for as many as fit.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    /// <summary>
    /// Without fixed columns, this asks for one row holding all members; wrapping starts only when
    /// the given width is smaller.
    /// </summary>
    internal override float MeasureWidth() => WidthOf(columns > 0 ? columns : Members.Count) + Padding.X + Padding.Z;

    internal override float MeasureHeight(float width) => HeightOf(RowsIn(width)) + Padding.Y + Padding.W;

    internal override void Arrange(Vector2 size)
    {
        var perRow = PerRow(size.X);
        var left = Padding.X + (size.X - Padding.X - Padding.Z - WidthOf(Math.Min(perRow, Math.Max(1, Members.Count)))) * Align.X;
        // Y points up from the parent's upper left corner, so offsets downward are negative.
        var top = -Padding.W - (size.Y - Padding.Y - Padding.W - HeightOf(RowsIn(size.X))) * (1 - Align.Y);
        var at = 0;
        foreach (var child in Members)
        {
            var (row, column) = Math.DivRem(at++, perRow);
            child.PutAt(new(left + column * (cell.X + Gap.X), top - row * (cell.Y + Gap.Y)), cell);
        }
    }

    /// <summary>
    /// The added gap offsets the last cell's missing one: 320 inside, cell 100, gap 10 gives 330.01
    /// / 110, so 3.
    /// </summary>
    int PerRow(float width) => columns > 0 ? columns
        : Math.Max(1, (int)((width - Padding.X - Padding.Z + Gap.X + 0.01f) / (cell.X + Gap.X)));

    /// <summary>
    /// Rounds up: 7 children at 3 per row take 3 rows.
    /// </summary>
    int RowsIn(float width) => (Members.Count + PerRow(width) - 1) / PerRow(width);

    float WidthOf(int count) => count * (cell.X + Gap.X) - (count > 0 ? Gap.X : 0);

    float HeightOf(int count) => count * (cell.Y + Gap.Y) - (count > 0 ? Gap.Y : 0);
}
