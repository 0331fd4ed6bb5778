using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>How a map is looked at: the ground that the camera may show, and the views that are the same each time.</summary>
sealed record MapView
{
    static readonly Dictionary<string, MapView> maps = new()
    {
        ["1"] = new()
        {
            Ground = new(new(40, 0, -380), new(220, 0, -143)),
            Whole = new(new(14, 100, -342), 60, new(new(-20, 0, -440), new(250, 0, -100))),
            Production = new(new(-2.3f, 100, -237), 15),
        },
        ["2"] = new()
        {
            Ground = new(new(-115, 0, -128), new(115, 0, 128)),
            Whole = new(new(-139, 100, -89), 95, new(new(-220, 0, -240), new(190, 0, 200))),
            Production = new(new(-135, 100, 99), 21),
        },
    };

    static readonly MapView other = new();

    public static MapView Current => maps.GetValueOrDefault(GlobalDataManater.Instance.m_mapId, other);

    /// <summary>The ground that can be shown from near. Without it the regions say how far the map goes.</summary>
    public Box? Ground { get; private init; }

    /// <summary>The view of the whole map, if it has one.</summary>
    public Overview? Whole { get; private init; }

    /// <summary>Where the production camera stands, unless the scene says so.</summary>
    public Spot? Production { get; private init; }

    /// <summary>A place of a camera and the size of its view.</summary>
    public readonly record struct Spot(Vector3 Place, float Size);

    /// <param name="Ground">What can be shown at that size.</param>
    public sealed record Overview(Vector3 Place, float Size, Box Ground);
}
