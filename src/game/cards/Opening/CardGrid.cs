using System.Numerics;

namespace Quarnel;

/// <summary>Arranges the cards of an opened box in rows of three around the origin. An incomplete last row is centered.</summary>
static class CardGrid
{
    const int Columns = 3;
    const float ColumnStep = 320, RowStep = 410;

    public static Vector3 PlaceOf(int index, int count)
    {
        var row = index / Columns;
        var lastRow = (count - 1) / Columns;
        var lastColumn = Math.Min(Columns, count - row * Columns) - 1;
        return new((index % Columns - lastColumn / 2f) * ColumnStep, (lastRow / 2f - row) * RowStep, 0);
    }
}
