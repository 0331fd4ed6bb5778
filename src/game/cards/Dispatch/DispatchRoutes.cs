using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The dotted routes on the dispatch board, from the selected map to its places. A route in use is golden.</summary>
public sealed class DispatchRoutes : Component
{
    const float DotSpacing = 36;

    /// <summary>How far the middle of a route bends sideways, as a share of its length.</summary>
    const float Bend = 0.12f;

    public Skin? openSkin, usedSkin;

    public void Show(RectTransform home, IEnumerable<DispatchPlace> places)
    {
        var dots = places.SelectMany(place =>
            Dots(home.Center, place.Rect.Center).Select(point => (point, place.HasOwnTeam)));
        Transform.ShowRows(dots, (Image dot, (Vector2 Point, bool IsUsed) step) =>
        {
            dot.Skin = step.IsUsed ? usedSkin : openSkin;
            dot.Transform.Position = step.Point.AsVector3();
        }, "DispatchRouteDot");
    }

    static IEnumerable<Vector2> Dots(Vector2 from, Vector2 to)
    {
        var line = to - from;
        var bend = new Vector2(line.Y, -line.X) * Bend * float.CopySign(1, line.X * line.Y);
        var count = (int)(line.Length() / DotSpacing);
        return Enumerable.Range(0, count).Select(dot => (float)dot / count)
            .Select(share => from + line * share + bend * MathF.Sin(share * MathF.PI));
    }
}
