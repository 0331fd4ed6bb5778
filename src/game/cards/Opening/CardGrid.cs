using System.Numerics;

namespace Quarnel;

/// <summary>Arranges the cards of an opened box in rows around the origin. An incomplete last row is centered.</summary>
readonly record struct CardGrid(int Count, int Columns = 3)
{
    const float ColumnStep = 320, RowStep = 410;

    public Vector2 Size => new(Math.Min(Count, Columns) * ColumnStep, (LastRow + 1) * RowStep);

    int LastRow => (Count - 1) / Columns;

    public Vector3 PlaceOf(int index)
    {
        var row = index / Columns;
        var lastColumn = Math.Min(Columns, Count - row * Columns) - 1;
        return new((index % Columns - lastColumn / 2f) * ColumnStep, (LastRow / 2f - row) * RowStep, 0);
    }
}
