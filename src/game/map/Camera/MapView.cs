using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A map's camera bounds and fixed camera positions.</summary>
sealed record MapView
{
    static readonly Dictionary<string, MapView> maps = new()
    {
        ["1"] = new()
        {
            Ground = new(new(40, 0, -380), new(220, 0, -143)),
            Whole = new(new(14, 100, -342), 60, new(new(-20, 0, -440), new(250, 0, -100))),
            Production = new(new(-2.3f, 100, -237), 10.5f),
        },
        ["2"] = new()
        {
            Ground = new(new(-115, 0, -128), new(115, 0, 128)),
            Whole = new(new(-139, 100, -89), 95, new(new(-220, 0, -240), new(190, 0, 200))),
            Production = new(new(-135, 100, 91), 12),
        },
        ["4"] = Compact("4"),
        ["5"] = Compact("5"),
        ["101"] = Compact("101"),
        ["102"] = Compact("102"),
    };

    static readonly MapView other = new();

    public static MapView Current => maps.GetValueOrDefault(Player.m_mapId, other);

    /// <summary>The camera bounds; if null, they are derived from the regions.</summary>
    public Box? Ground { get; private init; }

    /// <summary>The view of the whole map, if it has one.</summary>
    public Overview? Whole { get; private init; }

    /// <summary>The production camera's position, and its size on a 9:16 screen; if null, the scene's are kept.</summary>
    public Spot? Production { get; private init; }

    /// <summary>The camera position that looks at the center of a compact map.</summary>
    public static Vector3 CenterPlace(string mapId) => CenterOf(mapId) + new Vector3(-118, 100, -118);

    /// <summary>The view of a map whose venue lies within the first 90 by 90 cells of its layout.</summary>
    static MapView Compact(string mapId)
    {
        const float Reach = 84, OverviewReach = 110, OverviewSize = 52;
        return new() { Ground = Square(Reach), Whole = new(CenterPlace(mapId), OverviewSize, Square(OverviewReach)) };

        Box Square(float reach) =>
            new(CenterOf(mapId) - new Vector3(reach, 0, reach), CenterOf(mapId) + new Vector3(reach, 0, reach));
    }

    static Vector3 CenterOf(string mapId) => new Vector3(45, 0, 45) - MapTraits.Of(mapId).Shift;

    /// <summary>A camera position and view size.</summary>
    public readonly record struct Spot(Vector3 Place, float Size);

    /// <param name="Ground">The camera bounds at that size.</param>
    public sealed record Overview(Vector3 Place, float Size, Box Ground);
}
